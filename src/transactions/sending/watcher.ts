import { clearStoredAccount } from 'src/account/actions'
import {
  allStandbyTransactionsSelector,
  pendingStandbyTransactionsSelector,
} from 'src/transactions/selectors'
import { getTransactionReceipt, WATCH_TIMEOUT_MS } from 'src/transactions/sending/finishRecord'
import { asPaymentInTurn, LONGEST_PAYMENT } from 'src/transactions/sending/onePayment'
import { beingSent, outgoingTransactionsSelector } from 'src/transactions/sending/outgoing'
import { endOf, waitForReceipt } from 'src/transactions/sending/waitForReceipt'
import { transactionSettled } from 'src/transactions/slice'
import { type OutgoingTransaction, TransactionStatus } from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { Network } from 'src/web3/networks'
import {
  call,
  delay,
  fork,
  put,
  race,
  type SagaGenerator,
  select,
  spawn,
  take,
} from 'typed-redux-saga'

const TAG = 'transactions/saga'

/** Networks that make blocks faster are asked no more often. */
const MIN_WATCH_INTERVAL_MS = 2000
/** Pause between two looks at a network's pending transactions, by how fast it makes blocks. */
const WATCH_INTERVAL_MS: Record<Network, number> = {
  [Network.Celo]: 5000,
  [Network.Ethereum]: 15_000,
  [Network.Arbitrum]: MIN_WATCH_INTERVAL_MS,
  [Network.Optimism]: MIN_WATCH_INTERVAL_MS,
  [Network.PolygonPoS]: MIN_WATCH_INTERVAL_MS,
  [Network.Base]: MIN_WATCH_INTERVAL_MS,
}

/** The transactions that are being followed: none is watched twice at once. */
const watched = new Set<string>()

/** Of a transaction without a record to finish, only the bytes are let go. */
function* settleWithoutRecord({ networkId, hash }: OutgoingTransaction) {
  const outcome = yield* call(waitForReceipt, networkId, hash, WATCH_TIMEOUT_MS)
  if (outcome.status === 'pending') return
  yield* put(transactionSettled(hash, endOf(outcome)))
}

function* keepSending(network: Network) {
  const networkId = networkConfig.networkToNetworkId[network]
  while (true) {
    if ((yield* select(outgoingTransactionsSelector, networkId)).length > 0) {
      try {
        const { sendAgain } = yield* call(() => import('src/transactions/sending/broadcast'))
        yield* race([call(sendAgain, networkId), take(clearStoredAccount)])
      } catch (error) {
        Logger.warn(TAG, `Could not send again on ${network}`, ensureError(error).message)
      }
    }
    yield* delay(WATCH_INTERVAL_MS[network])
  }
}

function* watchTransaction(hash: string, wait: SagaGenerator<void>) {
  watched.add(hash)
  try {
    yield* race([wait, take(clearStoredAccount)])
  } finally {
    watched.delete(hash)
  }
}

const isToBeWatched = (hash: string) => !watched.has(hash) && !beingSent.has(hash)

/** One look at what this wallet has signed for a network, shown in the feed or not. */
function* watchOutgoingTransactions(network: Network) {
  const networkId = networkConfig.networkToNetworkId[network]
  const standbys = yield* select(allStandbyTransactionsSelector)
  for (const outgoing of yield* select(outgoingTransactionsSelector, networkId)) {
    if (!isToBeWatched(outgoing.hash)) continue
    const standby = standbys.find(
      ({ transactionHash, status, isSourceNetworkTxConfirmed }) =>
        transactionHash === outgoing.hash &&
        status === TransactionStatus.Pending &&
        !isSourceNetworkTxConfirmed
    )
    const wait = standby
      ? call(getTransactionReceipt, standby, network)
      : call(settleWithoutRecord, outgoing)
    yield* fork(watchTransaction, outgoing.hash, wait)
  }
}

/** One look at a network's pending transactions. None of them holds up another, as one may be stuck. */
export function* internalWatchPendingTransactionsInNetwork(network: Network) {
  yield* fork(watchOutgoingTransactions, network)
  // Records without bytes: those of earlier versions, and of what others have sent for this wallet.
  for (const standby of yield* select(pendingStandbyTransactionsSelector)) {
    const { networkId, transactionHash: hash } = standby
    if (networkId === networkConfig.networkToNetworkId[network] && isToBeWatched(hash)) {
      yield* fork(watchTransaction, hash, call(getTransactionReceipt, standby, network))
    }
  }
}

export function* watchPendingTransactionsInNetwork(network: Network) {
  while (true) {
    yield* spawn(internalWatchPendingTransactionsInNetwork, network)
    yield* delay(WATCH_INTERVAL_MS[network])
  }
}

export function* watchPendingTransactions() {
  for (const network of Object.values(Network)) {
    yield* spawn(watchPendingTransactionsInNetwork, network)
    yield* spawn(keepSending, network)
  }
}

/** A payment that was cut short runs on: whoever reloads the page can't make it twice meanwhile. */
function* resumePayment() {
  const outgoing = yield* select((state) => state.transactions.outgoingTransactions)
  const last = outgoing.at(-1)
  if (!last || Math.abs(Date.now() - last.signedAt) > LONGEST_PAYMENT) return
  yield* call(asPaymentInTurn(waitForReceipt), last.networkId, last.hash)
}

export function* transactionSaga() {
  yield* spawn(resumePayment)
  yield* spawn(watchPendingTransactions)
}
