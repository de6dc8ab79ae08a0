/*
 * Runs the work that belongs to the home screen: some of it once on mount, the balance refresh
 * repeatedly. Mounting records the visit, may show the testnet banner and sets a timer for the
 * contact import. A separate effect asks for balances on mount and after changes, provided that
 * the app is active.
 */
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { showMessage } from 'src/alert/actions'
import { appStateSelector, phoneNumberVerifiedSelector } from 'src/app/selectors'
import { AppState } from 'src/app/types'
import { ALERT_BANNER_DURATION, DEFAULT_TESTNET, SHOW_TESTNET_BANNER } from 'src/config'
import { refreshAllBalances, visitHome } from 'src/home/actions'
import { phoneRecipientCacheSelector } from 'src/recipients/selectors'
import { initializeSentryUserContext } from 'src/sentry/actions'
import { useMultichainFeatures } from 'src/statsig/hooks'
import { currentState } from 'src/store/currentStore'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'

const IMPORT_CONTACTS_AFTER_MS = 500

/**
 * Reads the store when the timer fires, not when the screen mounted, so a verification in between
 * counts. A failure is only logged, since no caller awaits the promise.
 */
async function tryImportContacts() {
  const state = currentState()
  const hasContacts = Object.keys(phoneRecipientCacheSelector(state)).length > 0
  if (hasContacts || !phoneNumberVerifiedSelector(state)) return
  try {
    // The import stands inside the try, so a module that fails to load is logged as well.
    await (await import('src/identity/addressBook')).importAllowedContacts()
  } catch (error) {
    Logger.warn('home/useHomeVisits', 'Could not import the contacts', error)
  }
}

/** What the app does whenever the user comes home: other features wait for it, and balances get fresh. */
export function useHomeVisits() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const appState = useSelector(appStateSelector)
  const { showBalances, showPositions } = useMultichainFeatures()
  // A string compares by value, so new arrays with the same networks don't set off another
  // refresh.
  const networks = [showBalances, showPositions].join()

  useOnMount(() => {
    dispatch(visitHome())
    dispatch(initializeSentryUserContext())
    if (SHOW_TESTNET_BANNER) {
      // Capitalizes the first letter: "sepolia" would become "Sepolia".
      const testnet = DEFAULT_TESTNET.charAt(0).toUpperCase() + DEFAULT_TESTNET.slice(1)
      dispatch(
        showMessage(
          t('testnetAlert.1', { testnet }),
          ALERT_BANNER_DURATION,
          null,
          null,
          t('testnetAlert.0', { testnet })
        )
      )
    }
    // Leaving within the half second cancels the import; one that has begun runs on.
    const timer = setTimeout(tryImportContacts, IMPORT_CONTACTS_AFTER_MS)
    return () => clearTimeout(timer)
  })

  // biome-ignore lint/correctness/useExhaustiveDependencies: a network that joins seems to hold nothing until it is asked
  useEffect(() => {
    if (appState === AppState.Active) dispatch(refreshAllBalances())
  }, [appState, networks])
}
