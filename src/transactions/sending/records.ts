import type { SerializablePreparedTransaction } from 'src/chain/types'
import type { TokenInfo } from 'src/tokens/types'
import { inWholeTokens } from 'src/tokens/units'
import {
  type NewStandbyTransaction,
  TokenTransactionTypeV2,
  type TransactionContext,
  type TransactionDetails,
} from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'
import { decodeFunctionData, erc20Abi } from 'viem'

/**
 * Makes the record that stands in the feed until a service reports the transaction; null for none. It is
 * called before the transaction leaves, which may yet be refused, so it does nothing else.
 */
export type StandbyTransactionCreator = (
  transactionHash: string,
  feeCurrencyId?: string
) => NewStandbyTransaction | null

/** A transaction never goes without saying what the feed shows of it. */
export interface RecordedTransaction {
  transaction: SerializablePreparedTransaction
  createRecord: StandbyTransactionCreator
}

export const withoutRecord = (
  transaction: SerializablePreparedTransaction
): RecordedTransaction => ({ transaction, createRecord: () => null })

export const recordOf =
  (
    networkId: NetworkId,
    context: TransactionContext,
    details: TransactionDetails & Pick<NewStandbyTransaction, 'fiatConnectPayment'>
  ): StandbyTransactionCreator =>
  (transactionHash, feeCurrencyId) => ({
    ...details,
    context,
    networkId,
    transactionHash,
    feeCurrencyId,
  })

/**
 * For a list of any length that ends in what the user asked for. Of the steps before it the feed shows the
 * approvals of `token`.
 */
export function recordLast(
  transactions: SerializablePreparedTransaction[],
  createRecords: StandbyTransactionCreator[],
  token: TokenInfo | undefined,
  approval: TransactionContext
): RecordedTransaction[] {
  const steps = Math.max(transactions.length - createRecords.length, 0)
  return transactions.map((transaction, index) => {
    if (index >= steps) return { transaction, createRecord: createRecords[index - steps]! }
    // No two records may have the same id.
    const context = { ...approval, id: index === 0 ? approval.id : `${approval.id}/${index}` }
    const createApprovalStandbyTx = token && recordOfApproval(transaction, token, context)
    return createApprovalStandbyTx
      ? { transaction, createRecord: createApprovalStandbyTx }
      : withoutRecord(transaction)
  })
}

/** Undefined when the transaction is no approval of this token. */
function recordOfApproval(
  transaction: SerializablePreparedTransaction,
  token: TokenInfo,
  context: TransactionContext
) {
  const approvedAmount = getApprovedAmount(transaction, token)
  if (approvedAmount === undefined) return undefined
  const { networkId, tokenId } = token
  return recordOf(networkId, context, {
    type: TokenTransactionTypeV2.Approval,
    tokenId,
    approvedAmount,
  })
}

/** In whole tokens. */
function getApprovedAmount({ to, data }: SerializablePreparedTransaction, token: TokenInfo) {
  if (!data || to.toLowerCase() !== token.address?.toLowerCase()) return undefined
  try {
    const { functionName, args } = decodeFunctionData({ abi: erc20Abi, data })
    return functionName === 'approve' ? inWholeTokens(`${args[1]}`, token.decimals) : undefined
  } catch {
    return undefined
  }
}
