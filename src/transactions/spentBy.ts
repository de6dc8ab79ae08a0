import {
  type TokenAmount,
  TokenTransactionTypeV2,
  type TransactionDetails,
} from 'src/transactions/types'

/** What the owner pays by it, to somebody or for something; nothing for a withdrawal, which brings money. */
export function spentBy(transaction: TransactionDetails): TokenAmount | undefined {
  switch (transaction.type) {
    case TokenTransactionTypeV2.Sent:
      return transaction.amount
    case TokenTransactionTypeV2.EarnSwapDeposit:
      return transaction.swap.outAmount
    case TokenTransactionTypeV2.SwapTransaction:
    case TokenTransactionTypeV2.CrossChainSwapTransaction:
    case TokenTransactionTypeV2.EarnDeposit:
      return transaction.outAmount
    default:
      return undefined
  }
}
