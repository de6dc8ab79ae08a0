import { clearStoredAccount } from 'src/account/actions'
import { currentLanguageSelector } from 'src/i18n/selectors'
import { fetchPositions, fetchShortcuts } from 'src/positions/api'
import {
  hooksApiUrlSelector,
  hooksPreviewApiUrlSelector,
  shortcutsStatusSelector,
  showClaimShortcutsSelector,
  showPositionsSelector,
} from 'src/positions/selectors'
import {
  fetchPositionsFailure,
  fetchPositionsStart,
  fetchPositionsSuccess,
  fetchShortcutsFailure,
  fetchShortcutsStart,
  fetchShortcutsSuccess,
  previewModeDisabled,
  previewModeEnabled,
} from 'src/positions/slice'
import { SentryTransactionHub } from 'src/sentry/SentryTransactionHub'
import { SentryTransaction } from 'src/sentry/SentryTransactions'
import { getMultichainFeatures } from 'src/statsig'
import type { StoreState } from 'src/store/StoreState'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { setAccount } from 'src/web3/actions'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, race, select, take } from 'typed-redux-saga'

const TAG = 'positions/saga'

const currentNetworks = () => getMultichainFeatures().showPositions.join()

/** An answer for another wallet, or from another service, is of no use: the fetch begins again. */
const anewOnChange = (fetch: () => Generator) =>
  function* () {
    while (true) {
      const { change } = yield* race({
        change: take([previewModeEnabled, previewModeDisabled, clearStoredAccount, setAccount]),
        done: call(fetch),
      })
      if (!change) return
    }
  }

export const fetchPositionsSaga = anewOnChange(function* () {
  const walletAddress = yield* select(walletAddressSelector)
  if (!walletAddress) {
    Logger.debug(TAG, 'Skipping fetching positions since no address was found')
    return
  }
  if (!showPositionsSelector()) return

  yield* put(fetchPositionsStart())
  SentryTransactionHub.startTransaction(SentryTransaction.fetch_positions)
  try {
    const hooksApiUrl = yield* select(hooksApiUrlSelector)
    const language = ((yield* select(currentLanguageSelector)) || 'en').split('-')[0]!
    const known = yield* select((state: StoreState) => state.positions.positions)
    const options = { hooksApiUrl, walletAddress, language, known }
    let found: Awaited<ReturnType<typeof fetchPositions>>
    let askedFor: string
    do {
      askedFor = currentNetworks()
      found = yield* call(fetchPositions, options)
      // Networks that joined meanwhile had a refresh of their own, which was dropped for this one.
    } while (askedFor !== currentNetworks())
    SentryTransactionHub.finishTransaction(SentryTransaction.fetch_positions)
    yield* put(fetchPositionsSuccess({ ...found, fetchedAt: Date.now() }))
  } catch (thrown) {
    const error = ensureError(thrown)
    yield* put(fetchPositionsFailure(error))
    Logger.error(TAG, 'Unable to fetch positions', error)
  } finally {
    SentryTransactionHub.giveUpTransaction(SentryTransaction.fetch_positions)
  }
})

export const fetchShortcutsSaga = anewOnChange(function* () {
  if (!showClaimShortcutsSelector()) return
  const walletAddress = yield* select(walletAddressSelector)
  if (!walletAddress) {
    Logger.debug(TAG, 'Skipping fetching shortcuts since no address was found')
    return
  }
  // Shortcuts rarely change, except while their maker works on them.
  const isKnown = (yield* select(shortcutsStatusSelector)) === 'success'
  if (isKnown && !(yield* select(hooksPreviewApiUrlSelector))) return

  yield* put(fetchShortcutsStart())
  try {
    const hooksApiUrl = yield* select(hooksApiUrlSelector)
    yield* put(fetchShortcutsSuccess(yield* call(fetchShortcuts, hooksApiUrl, walletAddress)))
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.warn(TAG, 'Unable to fetch shortcuts', error)
    yield* put(fetchShortcutsFailure(error))
  }
})
