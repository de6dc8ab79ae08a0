import type { EarnTransaction } from 'src/transactions/feed/types'
import { type TokenAmount, TokenTransactionTypeV2 } from 'src/transactions/types'

/** The main amount of an earn transaction, which is valued at today's price, and whose pool it was. */
export function earnFacts(transaction: EarnTransaction) {
  const facts = (
    action: 'Deposit' | 'Withdraw' | 'Claim',
    { value, tokenId }: TokenAmount,
    providerId: string
  ) => ({ action, amount: { value, tokenId }, providerId })
  switch (transaction.type) {
    case TokenTransactionTypeV2.EarnDeposit:
      return facts('Deposit', transaction.outAmount, transaction.providerId)
    case TokenTransactionTypeV2.EarnSwapDeposit:
      return facts('Deposit', transaction.deposit.outAmount, transaction.deposit.providerId)
    case TokenTransactionTypeV2.EarnWithdraw:
      return facts('Withdraw', transaction.inAmount, transaction.providerId)
    case TokenTransactionTypeV2.EarnClaimReward:
      return facts('Claim', transaction.amount, transaction.providerId)
  }
}

/** For texts that name a dapp, and have another form when its name isn't known. */
export const namingApp = (appName?: string) => ({
  txAppName: appName,
  context: appName ? undefined : ('noTxAppName' as const),
})
