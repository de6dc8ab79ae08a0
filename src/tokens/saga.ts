import type { BigNumber } from 'bignumber.js'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import { DOLLAR_MIN_AMOUNT_ACCOUNT_FUNDED, FETCH_TIMEOUT_DURATION } from 'src/config'
import { keepCurrent } from 'src/networkInfo/keepAsking'
import { SentryTransactionHub } from 'src/sentry/SentryTransactionHub'
import { SentryTransaction } from 'src/sentry/SentryTransactions'
import type { StoreState } from 'src/store/StoreState'
import {
  fetchImportedTokenBalances,
  hasUnknownBalance,
  listedTokenBalances,
} from 'src/tokens/balances'
import {
  importedTokensSelector,
  lastKnownTokenBalancesSelector,
  networksIconSelector,
  tokensByIdSelector,
} from 'src/tokens/selectors'
import { fetchTokenBalances, fetchTokenBalancesFailure, setTokenBalances } from 'src/tokens/slice'
import { getSupportedNetworkIdsForTokenBalances } from 'src/tokens/supportedNetworks'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { withTimeout } from 'src/utils/waiting'
import { networkConfig } from 'src/web3/networkConfig'
import type { NetworkId } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, select, spawn, take, takeEvery } from 'typed-redux-saga'

const TAG = 'tokens/saga'

// Refreshes overlap, and a slow one may end after one that began later.
let lastStarted = 0
let lastStored = 0

/** In ms. Positions are read along with the balances, and prices come with both. */
const BALANCES_LIFETIME = 5 * 60_000

/** ms within which the start and the first screen both ask for a refresh. */
const BURST = 2000
/** The last refresh, as long as it hasn't asked for the balances: another would find nothing newer. */
let preparing: { address: string; since: number } | undefined

/** Reads everything about the wallet's tokens anew. A failure leaves what is known as it is. */
export function* fetchTokenBalancesSaga() {
  const address = yield* select(walletAddressSelector)
  if (!address) {
    Logger.debug(TAG, 'Skipping fetching tokens since no address was found')
    return
  }
  if (address === preparing?.address && Date.now() - preparing.since < BURST) {
    Logger.debug(TAG, 'A refresh has just begun and will read the same balances')
    return
  }
  const turn = ++lastStarted
  preparing = { address, since: Date.now() }
  try {
    SentryTransactionHub.startTransaction(SentryTransaction.fetch_balances)
    const networkIds = getSupportedNetworkIdsForTokenBalances()
    const importedTokens = yield* select(importedTokensSelector, networkIds)
    const networkIcons = yield* select(networksIconSelector)

    const api = yield* call(() => import('src/tokens/api'))
    const listedTokens = yield* call(api.getTokensInfo)
    preparing = undefined
    const found = yield* call(api.fetchTokenBalancesForAddressByTokenId, address)
    const imported = yield* call(
      fetchImportedTokenBalances,
      address,
      importedTokens,
      found.byTokenId
    )

    if (address !== (yield* select(walletAddressSelector))) {
      Logger.debug(TAG, 'The wallet has changed, its balances are of no use any more')
      return
    }

    if (turn < lastStored) {
      Logger.debug(TAG, 'A later refresh has already brought newer balances')
      return
    }

    const stored = yield* select((state: StoreState) => state.tokens.tokenBalances)
    const tokenBalances = listedTokenBalances(listedTokens, found, stored)
    // Tokens that the user added meanwhile, or whose balance couldn't be read, stay as they are.
    for (const [tokenId, known] of Object.entries(stored)) {
      if (!known.isManuallyImported) continue
      const token = imported[tokenId]
      tokenBalances[tokenId] ??= token
        ? { ...token, networkIconUrl: networkIcons[token.networkId] }
        : known
    }
    lastStored = turn
    const hasGaps = hasUnknownBalance(listedTokens, found, tokenBalances)
    yield* put(setTokenBalances(tokenBalances, hasGaps))
    SentryTransactionHub.finishTransaction(SentryTransaction.fetch_balances)
    AppAnalytics.track(AppEvents.fetch_balance)
  } catch (thrown) {
    const error = ensureError(thrown)
    preparing = undefined
    // While a later refresh runs, or after it has ended, its outcome is the one that counts.
    if (turn === lastStarted && address === (yield* select(walletAddressSelector))) {
      yield* put(fetchTokenBalancesFailure())
    }
    Logger.error(TAG, 'error fetching user balances', error)
    AppAnalytics.track(AppEvents.fetch_balance_error, { error: error.message })
  } finally {
    SentryTransactionHub.giveUpTransaction(SentryTransaction.fetch_balances)
  }
}

/** For what must not go on with old balances. It gives up when they can't be had, and after a while. */
export const renewBalances = withTimeout(FETCH_TIMEOUT_DURATION, function* () {
  yield* put(fetchTokenBalances({ showLoading: false }))
  // Refreshes that began earlier may still bring what was there before.
  const turn = lastStarted
  while (lastStored < turn) {
    const outcome = yield* take([setTokenBalances, fetchTokenBalancesFailure])
    if (fetchTokenBalancesFailure.match(outcome)) return
  }
})

export function* watchFetchBalance() {
  yield* takeEvery(fetchTokenBalances, safely(fetchTokenBalancesSaga))
  yield* keepCurrent(() => fetchTokenBalances({ showLoading: false, isRenewal: true }), {
    succeeded: setTokenBalances,
    failed: fetchTokenBalancesFailure,
    lifetime: BALANCES_LIFETIME,
  })
}

/** Tells analytics when the wallet's value, in the local currency, rises above next to nothing or falls to it. */
export function* watchAccountFundedOrLiquidated() {
  let previousTotal: BigNumber | null = null
  let previousNetworkIds: NetworkId[] = []
  while (true) {
    const networkIds = getSupportedNetworkIdsForTokenBalances()
    const total = yield* select(lastKnownTokenBalancesSelector, networkIds)
    if (total && total !== previousTotal) {
      if (previousTotal) {
        const wasFunded = previousTotal.gt(DOLLAR_MIN_AMOUNT_ACCOUNT_FUNDED)
        const isFunded = total.gt(DOLLAR_MIN_AMOUNT_ACCOUNT_FUNDED)
        // A network that left the list takes its tokens along, and one that joined brings some.
        if (wasFunded && !isFunded && previousNetworkIds.every((id) => networkIds.includes(id))) {
          AppAnalytics.track(AppEvents.account_liquidated)
        }
        if (!wasFunded && isFunded && networkIds.every((id) => previousNetworkIds.includes(id))) {
          AppAnalytics.track(AppEvents.account_funded)
        }
      }
      previousTotal = total
      previousNetworkIds = networkIds
    }
    yield* take('*')
  }
}

const allNetworks = {
  networkIds: Object.values(networkConfig.networkToNetworkId),
  includePositionTokens: true,
}

/** For workflows; screens use `useTokenInfo`. */
export function* getTokenInfo(tokenId: string) {
  const tokens = yield* select(tokensByIdSelector, allNetworks)
  return tokens[tokenId]
}

export function* tokensSaga() {
  yield* spawn(watchFetchBalance)
  yield* spawn(watchAccountFundedOrLiquidated)
}
