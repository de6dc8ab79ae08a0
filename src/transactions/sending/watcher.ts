import BigNumber from 'bignumber.js'
import { clearStoredAccount } from 'src/account/actions'
import { trackPointsEvent } from 'src/points/actions'
import { tokensByIdSelector } from 'src/tokens/selectors'
import {
  getSupportedNetworkIdsForSend,
  getSupportedNetworkIdsForSwap,
} from 'src/tokens/supportedNetworks'
import type { TokenInfo } from 'src/tokens/types'
import {
  allStandbyTransactionsSelector,
  pendingStandbyTransactionsSelector,
} from 'src/transactions/selectors'
import { isRecent } from 'src/transactions/sending/isRecent'
import {
  beingSent,
  outgoingTransactionSelector,
  outgoingTransactionsSelector,
} from 'src/transactions/sending/outgoing'
import { waitForReceipt } from 'src/transactions/sending/waitForReceipt'
import { transactionConfirmed, transactionSettled } from 'src/transactions/slice'
import {
  FeeType,
  type OutgoingTransaction,
  type StandbyTransaction,
  TokenTransactionTypeV2,
  type TransactionFee,
  TransactionStatus,
} from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { Network, type NetworkId, networkIdToNetwork } from 'src/web3/networks'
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
import type { Hex, TransactionReceipt } from 'viem'

const TAG = 'transactions/saga'

const loadClients = () => import('src/chain/clients')

const MIN_WATCH_INTERVAL_MS = 2000
/** Pause between two looks at a network's pending transactions, by how fast it makes blocks. */
const WATCH_INTERVAL_MS: Record<Network, number> = {
  [Network.Celo]: 5000,
  [Network.Ethereum]: 15_000,
  [Network.Arbitrum]: 2000,
  [Network.Optimism]: 2000,
  [Network.PolygonPoS]: 2000,
  [Network.Base]: 2000,
}

const pauseOf = (network: Network) => Math.max(WATCH_INTERVAL_MS[network], MIN_WATCH_INTERVAL_MS)
/** How long one wait for a receipt lasts. Then it is logged, and the next look begins another. */
const WATCH_TIMEOUT_MS = 180_000

const { SwapTransaction, CrossChainSwapTransaction } = TokenTransactionTypeV2

/** What the transaction cost its sender, as the one line of its fees. */
export const buildGasFees = (
  feeCurrency: TokenInfo,
  gasFeeInSmallestUnit: BigNumber
): TransactionFee[] => [
  {
    type: FeeType.SecurityFee,
    amount: {
      value: gasFeeInSmallestUnit
        .shiftedBy(-(feeCurrency.feeCurrencyAdapterDecimals ?? feeCurrency.decimals))
        .toFixed(),
      tokenId: feeCurrency.tokenId,
    },
  },
]

export function* handleTransactionReceiptReceived({
  txId,
  receipt,
  networkId,
  feeCurrencyId,
  overrideStatus,
}: {
  txId: string
  receipt: TransactionReceipt & { l1Fee?: bigint | null }
  networkId: NetworkId
  feeCurrencyId?: string
  overrideStatus?: TransactionStatus
}) {
  const tokensById = yield* select((state) => tokensByIdSelector(state, [networkId]))
  const feeCurrency = feeCurrencyId && tokensById[feeCurrencyId]
  if (feeCurrencyId && !feeCurrency) {
    Logger.error(
      TAG,
      `No information found for fee currency ${feeCurrencyId} in network ${networkId} for transaction ${txId}`
    )
  }
  const gasFee = new BigNumber(
    `${receipt.gasUsed * receipt.effectiveGasPrice + (receipt.l1Fee ?? 0n)}`
  )
  const network = networkIdToNetwork[networkId]
  const { publicClient } = yield* call(loadClients)
  const { timestamp } = yield* call([publicClient[network], publicClient[network].getBlock], {
    blockNumber: receipt.blockNumber,
  })
  const status =
    receipt.status === 'success' ? TransactionStatus.Complete : TransactionStatus.Failed
  yield* put(
    transactionConfirmed({
      txId,
      receipt: {
        status: overrideStatus ?? status,
        transactionHash: receipt.transactionHash,
        block: receipt.blockNumber.toString(),
        fees: feeCurrency ? buildGasFees(feeCurrency, gasFee) : [],
      },
      blockTimestampInMs: Number(timestamp) * 1000,
    })
  )
}

/** Waits until a transaction is in a block, then says in the state how it went. */
export function* getTransactionReceipt(transaction: StandbyTransaction, network: Network) {
  const { feeCurrencyId, transactionHash, networkId, context } = transaction
  if (transaction.type === CrossChainSwapTransaction && transaction.isSourceNetworkTxConfirmed) {
    Logger.info(
      `${TAG}@getTransactionReceipt`,
      `Skipping already confirmed cross-chain swap on source network ${transactionHash}`
    )
    return
  }
  try {
    const outcome = yield* call(waitForReceipt, networkId, transactionHash, WATCH_TIMEOUT_MS)
    if (outcome.status === 'pending') {
      throw new Error('It is still pending')
    }
    const isSuccess = outcome.status === 'success'
    yield* call(handleTransactionReceiptReceived, {
      txId: context.id,
      networkId,
      ...('receipt' in outcome
        ? { receipt: outcome.receipt, feeCurrencyId }
        : // A displaced transaction has failed in the block of the one that displaced it, and cost nothing.
          {
            receipt: {
              ...outcome.displacedBy,
              transactionHash: transactionHash as Hex,
              status: 'reverted' as const,
            },
          }),
      // A cross-chain swap still has its other half to come.
      overrideStatus:
        transaction.type === CrossChainSwapTransaction && isSuccess
          ? TransactionStatus.Pending
          : undefined,
    })
    yield* put(transactionSettled(transactionHash))
    if (
      isSuccess &&
      (transaction.type === SwapTransaction || transaction.type === CrossChainSwapTransaction)
    ) {
      yield* put(
        trackPointsEvent({
          activityId: 'swap',
          transactionHash,
          networkId,
          fromTokenId: transaction.outAmount.tokenId,
          toTokenId: transaction.inAmount.tokenId,
        })
      )
    }
  } catch (error) {
    Logger.warn(
      TAG,
      `Error found when trying to fetch status for transaction with hash: ${transactionHash} in ${network}`,
      ensureError(error).message
    )
  }
}

/** The transactions that are being followed: none is watched twice at once. */
const watched = new Set<string>()

/** Of a transaction without a record to finish, only the bytes are let go. */
function* settleWithoutRecord({ networkId, hash }: OutgoingTransaction) {
  const { status } = yield* call(waitForReceipt, networkId, hash, WATCH_TIMEOUT_MS)
  if (status !== 'pending') yield* put(transactionSettled(hash))
}

function* keepSending(hash: string, network: Network) {
  while (true) {
    const outgoing = yield* select(outgoingTransactionSelector, hash)
    if (!outgoing || !isRecent(outgoing.signedAt)) return
    try {
      const { resendIfLost } = yield* call(() => import('src/transactions/sending/broadcast'))
      yield* call(resendIfLost, outgoing)
    } catch (error) {
      Logger.warn(TAG, `Could not send transaction ${hash} again`, ensureError(error).message)
    }
    yield* delay(pauseOf(network))
  }
}

function* watchTransaction(hash: string, network: Network, wait: SagaGenerator<void>) {
  watched.add(hash)
  const sending = yield* fork(keepSending, hash, network)
  try {
    yield* race([wait, take(clearStoredAccount)])
  } finally {
    sending.cancel()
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
    yield* fork(watchTransaction, outgoing.hash, network, wait)
  }
}

/** One look at a network's pending transactions. None of them holds up another, as one may be stuck. */
export function* internalWatchPendingTransactionsInNetwork(network: Network) {
  yield* fork(watchOutgoingTransactions, network)
  // Records without bytes: those of earlier versions, and of what others have sent for this wallet.
  for (const standby of yield* select(pendingStandbyTransactionsSelector)) {
    const { networkId, transactionHash: hash } = standby
    if (networkId === networkConfig.networkToNetworkId[network] && hash && isToBeWatched(hash)) {
      yield* fork(watchTransaction, hash, network, call(getTransactionReceipt, standby, network))
    }
  }
}

export function* watchPendingTransactionsInNetwork(
  network: Network,
  look = internalWatchPendingTransactionsInNetwork
) {
  while (true) {
    yield* spawn(look, network)
    yield* delay(pauseOf(network))
  }
}

export function* watchPendingTransactions() {
  const networkIds = [...getSupportedNetworkIdsForSend(), ...getSupportedNetworkIdsForSwap()]
  for (const network of Object.values(Network)) {
    // Dapps send on the other networks too.
    const look = networkIds.includes(networkConfig.networkToNetworkId[network])
      ? internalWatchPendingTransactionsInNetwork
      : watchOutgoingTransactions
    yield* spawn(watchPendingTransactionsInNetwork, network, look)
  }
}

export function* transactionSaga() {
  yield* spawn(watchPendingTransactions)
}
