import BigNumber from 'bignumber.js'
import { trackPointsEvent } from 'src/points/actions'
import { tokensByIdSelector } from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { getSupportedNetworkIdsForSend, getSupportedNetworkIdsForSwap } from 'src/tokens/utils'
import { pendingStandbyTransactionsSelector } from 'src/transactions/selectors'
import { transactionConfirmed } from 'src/transactions/slice'
import {
  FeeType,
  type StandbyTransaction,
  TokenTransactionTypeV2,
  type TransactionFee,
  TransactionStatus,
} from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { Network, type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { call, delay, fork, put, select, spawn } from 'typed-redux-saga'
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

async function waitForReceipt(network: Network, hash: Hex): Promise<TransactionReceipt> {
  const { publicClient } = await loadClients()
  let isDisplaced = false
  const receipt = await publicClient[network].waitForTransactionReceipt({
    hash,
    onReplaced: ({ reason }) => {
      isDisplaced = reason !== 'repriced'
    },
  })
  // Another transaction with the same nonce was mined in its place, so this one never will be.
  return isDisplaced ? { ...receipt, transactionHash: hash, status: 'reverted' } : receipt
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
    const receipt = yield* call(waitForReceipt, network, transactionHash as Hex)
    const isSuccess = receipt.status === 'success'
    yield* call(handleTransactionReceiptReceived, {
      txId: context.id,
      receipt,
      networkId,
      feeCurrencyId,
      // Its other half is still to come.
      overrideStatus:
        transaction.type === CrossChainSwapTransaction && isSuccess
          ? TransactionStatus.Pending
          : undefined,
    })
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

/** The transactions whose receipts are being waited for: none is watched twice at once. */
const watched = new Set<string>()

function* watchTransaction(transaction: StandbyTransaction, network: Network) {
  const { transactionHash } = transaction
  watched.add(transactionHash)
  try {
    yield* call(getTransactionReceipt, transaction, network)
  } finally {
    watched.delete(transactionHash)
  }
}

/** One look at a network's pending transactions. It waits for none of them, as one may be stuck. */
export function* internalWatchPendingTransactionsInNetwork(network: Network) {
  const pending = yield* select(pendingStandbyTransactionsSelector)
  for (const transaction of pending) {
    const { networkId, transactionHash } = transaction
    if (
      networkId === networkConfig.networkToNetworkId[network] &&
      transactionHash &&
      !watched.has(transactionHash)
    ) {
      yield* fork(watchTransaction, transaction, network)
    }
  }
}

export function* watchPendingTransactionsInNetwork(network: Network) {
  while (true) {
    yield* spawn(internalWatchPendingTransactionsInNetwork, network)
    yield* delay(Math.max(WATCH_INTERVAL_MS[network], MIN_WATCH_INTERVAL_MS))
  }
}

export function* watchPendingTransactions() {
  const networkIds = [...getSupportedNetworkIdsForSend(), ...getSupportedNetworkIdsForSwap()]
  for (const network of Object.values(Network)) {
    if (networkIds.includes(networkConfig.networkToNetworkId[network])) {
      yield* spawn(watchPendingTransactionsInNetwork, network)
    }
  }
}

export function* transactionSaga() {
  yield* spawn(watchPendingTransactions)
}
