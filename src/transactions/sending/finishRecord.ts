/*
 * Follows a standby transaction to its end and records the result in the store. The saga at the
 * bottom waits for an outcome, reshapes it where there is no receipt of its own, and passes it to
 * the handler above, which works out fee, block time and status and dispatches the confirmation.
 * Only after that is the transaction marked as settled, and a successful swap tracked for points.
 * A failure on the way is logged and not rethrown, so the steps after it don't run.
 */
import BigNumber from 'bignumber.js'
import { trackPointsEvent } from 'src/points/actions'
import { tokensByIdSelector } from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { endOf, waitForReceipt } from 'src/transactions/sending/waitForReceipt'
import { transactionConfirmed, transactionSettled } from 'src/transactions/slice'
import {
  FeeType,
  type StandbyTransaction,
  TokenTransactionTypeV2,
  type TransactionFee,
  TransactionStatus,
} from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { type Network, type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { call, put, select } from 'typed-redux-saga'
import type { Hex, TransactionReceipt } from 'viem'

const TAG = 'transactions/saga'

/**
 * The clients are imported at the first call, not when this module loads.
 */
const loadClients = () => import('src/chain/clients')

/** How long one wait for a receipt lasts. Then it is logged, and the next look begins another. */
export const WATCH_TIMEOUT_MS = 180_000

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
  // Without an id this stays undefined and nothing is logged. An id that isn't among the tokens is
  // logged, and the confirmation still goes out, with an empty list of fees.
  const feeCurrency = feeCurrencyId && tokensById[feeCurrencyId]
  if (feeCurrencyId && !feeCurrency) {
    Logger.error(
      TAG,
      `No information found for fee currency ${feeCurrencyId} in network ${networkId} for transaction ${txId}`
    )
  }
  // Summed as bigint, so no digit is lost, then passed on as a string. For example, 21000 gas at
  // 5000000000 with no l1Fee gives 105000000000000, which 18 decimals turn into "0.000105".
  const gasFee = new BigNumber(
    `${receipt.gasUsed * receipt.effectiveGasPrice + (receipt.l1Fee ?? 0n)}`
  )
  const network = networkIdToNetwork[networkId]
  // The block is needed for its time, which it gives in seconds. If this fetch throws, no
  // confirmation is dispatched.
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
    // Thrown so that the catch below logs it and the state stays as it was.
    if (outcome.status === 'pending') {
      throw new Error('It is still pending')
    }
    const end = endOf(outcome)
    // A lost transaction is in no block, so the record gets an empty block, no fees and the
    // transaction's own timestamp.
    if (outcome.status === 'failed' && outcome.reason === 'lost') {
      const receipt = { status: TransactionStatus.Failed, transactionHash, block: '' }
      const { timestamp } = transaction
      yield* put(transactionConfirmed({ txId: context.id, receipt, blockTimestampInMs: timestamp }))
      yield* put(transactionSettled(transactionHash, end))
      return
    }
    const isSuccess = outcome.status === 'success'
    // For a displaced transaction, hash and status must come after the spread to replace those of
    // the other one. As feeCurrencyId is left out, the handler lists no fees.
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
    // Not reached when the handler throws, so nothing is settled without its confirmation.
    yield* put(transactionSettled(transactionHash, end))
    // A cross-chain swap counts here once its source half succeeds, while its record is still
    // pending.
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
