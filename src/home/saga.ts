/*
 * Keeps token balances and the exchange rate fresh and starts the notification sagas. The root
 * saga spawns the watcher before its own wait, because the watcher waits for the first screen
 * itself. The watcher runs one refresh to its end and only then starts to listen, so actions
 * dispatched earlier find no listener here.
 */
import { FETCH_TIMEOUT_DURATION } from 'src/config'
import { refreshAllBalances, setLoading } from 'src/home/actions'
import { fetchCurrentRate } from 'src/localCurrency/actions'
import { afterFirstScreen, untilFirstScreen } from 'src/platform/afterFirstScreen'
import { executeShortcutSuccess } from 'src/positions/slice'
import { areNetworksKnown, patchUpdateStatsigUser } from 'src/statsig'
import { fetchTokenBalances } from 'src/tokens/slice'
import { completionFetched } from 'src/transactions/feed/newer/actions'
import { updateTransactions } from 'src/transactions/slice'
import { Logger } from 'src/utils/Logger'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { withTimeout } from 'src/utils/waiting'
import { getConnectedAccount } from 'src/web3/saga'
import { call, put, spawn, takeLeading } from 'typed-redux-saga'

const TAG = 'home/saga'

/** Has the balances and the exchange rate fetched; waits for the wallet, but not for the answers. */
export function* refreshBalances() {
  Logger.debug(TAG, 'Fetching all balances')
  yield* call(getConnectedAccount)
  yield* put(fetchTokenBalances({ showLoading: false }))
  yield* put(fetchCurrentRate())
}

/** Money on a network that the service hasn't named yet doesn't show, however often it is refreshed. */
function* askForNetworks() {
  if (!areNetworksKnown()) yield* call(patchUpdateStatsigUser)
}

/**
 * The finally block also runs when the worker throws or is cancelled, so the flag can't stay on
 * after a failed refresh.
 */
export function withLoading<Args extends unknown[]>(worker: (...args: Args) => unknown) {
  return function* (...args: Args) {
    yield* put(setLoading(true))
    try {
      yield* call(worker, ...args)
    } finally {
      yield* put(setLoading(false))
    }
  }
}

export function* watchRefreshBalances() {
  yield* call(untilFirstScreen)
  yield* call(refreshBalances)
  const refresh = withTimeout(FETCH_TIMEOUT_DURATION, refreshBalances)
  // The time limit sits inside withLoading, so the flag goes off once the limited worker ends.
  // Actions that arrive during a running refresh are dropped, not queued.
  yield* takeLeading([refreshAllBalances, executeShortcutSuccess], safely(withLoading(refresh)))
  // Without the loading flag, and with a watcher of its own, so a quiet refresh in progress
  // doesn't swallow one that the user asks for.
  yield* takeLeading([updateTransactions, completionFetched], safely(refresh))
  // refreshBalances puts this action too, so later refreshes also pass through here.
  yield* takeLeading(fetchTokenBalances, askForNetworks)
}

export function* homeSaga() {
  yield* spawn(watchRefreshBalances)
  yield* call(afterFirstScreen)
  const load = () => import('src/home/notifications/saga')
  yield* spawn(safely(lazily(load, 'fetchNotifications')))
  yield* spawn(safely(lazily(load, 'fetchCleverTapInboxMessages')))
}
