import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import { currentLanguageSelector } from 'src/i18n/selectors'
import { navigateClearingStack, whenNavigatorIsReady } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { loadScreen } from 'src/navigator/screenLoader'
import { PEPPER_STORAGE_KEY, passwordHashStorageKey } from 'src/pincode/password'
import { retrieveReadableItem, retrieveStoredItem } from 'src/storage/keychain'
import type { StoreState } from 'src/store/StoreState'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { getKeychainAccounts } from 'src/web3/contracts'
import { clearStoredAccounts, listStoredAccounts } from 'src/web3/KeychainAccounts'
import { MNEMONIC_STORAGE_KEY } from 'src/web3/mnemonic'
import { walletAddressSelector } from 'src/web3/selectors'
import { hasPhrases, WALLET_IN_USE_STORAGE_KEY } from 'src/web3/storedPhrases'
import { call, retry, select } from 'typed-redux-saga'

const TAG = 'utils/accountChecker'
const KEYCHAIN_RETRY_INTERVAL_MS = 1000

/**
 * Drops a stored state whose wallet this keychain doesn't hold, such as one that came here with a
 * phone's backup. So does one from before the last change of wallets: the app has ended before it was
 * written, and the wallet that is in use since is offered by its PIN. A keychain that can't be read tells
 * nothing: then the state is kept.
 */
export async function resetStateOnInvalidStoredAccount<State extends object>(
  state: State | undefined
): Promise<State | undefined> {
  try {
    const address = state && walletAddressSelector(state as unknown as StoreState)
    Logger.info(TAG, `Stored wallet address: ${address}`)
    if (!address) return state
    const walletInUse = (await retrieveReadableItem(WALLET_IN_USE_STORAGE_KEY)) ?? address
    if (walletInUse === address && (await hasWallet(address))) {
      return state
    }
    AppAnalytics.track(AppEvents.state_no_matching_keychain_account, { walletAddress: address })
    // The keys may be those of a later wallet, so they go only when no PIN can open them: without the pepper.
    if ((await retrieveStoredItem(PEPPER_STORAGE_KEY)) === null) {
      await clearStoredAccounts()
    }
    Logger.info(TAG, 'State reset')
    return undefined
  } catch (error) {
    Logger.error(TAG, 'Failed to validate stored account', error)
    return state
  }
}

async function hasWallet(address: string): Promise<boolean> {
  try {
    const [passwordHash, phrase] = await Promise.all(
      [passwordHashStorageKey(address), MNEMONIC_STORAGE_KEY].map(retrieveReadableItem)
    )
    if (passwordHash && phrase) {
      return true
    }
    // The key alone will do as long as a PIN can be checked: against the stored hash, or by opening the
    // key, which takes the pepper.
    const accounts = await listStoredAccounts()
    return (
      accounts.some((account) => account.address === address) &&
      (!!passwordHash || (await retrieveStoredItem(PEPPER_STORAGE_KEY)) !== null)
    )
  } catch (error) {
    Logger.warn(
      TAG,
      `Failed to retrieve password hash for ${address}: ${ensureError(error).message}`
    )
    return true
  }
}

/** A wallet that has lost its key comes back by its phrase, which a PIN opens as long as there is the pepper. */
const hasPhraseToOpen = async () =>
  (await retrieveStoredItem(PEPPER_STORAGE_KEY)) !== null && (await hasPhrases())

/** Leads to the recovery of a wallet that the keychain holds while the app's state was lost. */
export function* checkAccountExistenceSaga() {
  const keychainAccounts = yield* retry(10, KEYCHAIN_RETRY_INTERVAL_MS, getKeychainAccounts)
  if (yield* select(walletAddressSelector)) return
  const [account] = keychainAccounts.getAccounts()
  if (!account && !(yield* retry(10, KEYCHAIN_RETRY_INTERVAL_MS, hasPhraseToOpen))) return
  AppAnalytics.track(AppEvents.state_keychain_mismatch, { account })
  // The first screen offers a new wallet, whose phrase would take the place of this one's. So the
  // recovery is ready to come as soon as that screen shows.
  yield* call(safely(loadScreen), Screens.StoreWipeRecoveryScreen)
  yield* call(whenNavigatorIsReady)
  if (yield* select(currentLanguageSelector)) {
    navigateClearingStack(Screens.StoreWipeRecoveryScreen)
  } else {
    navigateClearingStack(Screens.Language, { nextScreen: Screens.StoreWipeRecoveryScreen })
  }
}
