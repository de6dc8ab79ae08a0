import { useTranslation } from 'react-i18next'
import { useEarnPositionProviderName } from 'src/earn/hooks'
import { useTokenInfo } from 'src/tokens/hooks'
import PoolDetails from 'src/transactions/feed/details/PoolDetails'
import { earnFacts, namingApp } from 'src/transactions/feed/pools'
import type { EarnTransaction, OfKind } from 'src/transactions/feed/types'
import { type TokenAmount, TokenTransactionTypeV2 } from 'src/transactions/types'

const useSymbol = ({ tokenId }: TokenAmount) => useTokenInfo(tokenId)?.symbol ?? ''

export function DepositOrWithdrawContent({
  transaction,
}: {
  transaction: OfKind<'DEPOSIT' | 'WITHDRAW'>
}) {
  const { t } = useTranslation()
  const { appName, swap } = transaction
  const isDeposit = transaction.type === TokenTransactionTypeV2.Deposit
  const action = isDeposit ? 'deposit' : 'withdraw'
  const amount = isDeposit ? transaction.outAmount : transaction.inAmount
  const tokenSymbol = useSymbol(amount)
  return (
    <PoolDetails
      transaction={transaction}
      texts="transactionDetails"
      description={t(`transactionDetails.${action}Subtitle`, {
        ...namingApp(appName),
        tokenSymbol,
      })}
      title={t(`transactionDetails.${action}Details`)}
      titleID={isDeposit ? 'DepositDetails/title' : 'WithdrawDetails/title'}
      amount={amount}
      swap={swap && { from: swap.inAmount, to: swap.outAmount, testID: 'DepositOrWithdraw/Swap' }}
      showNetwork
      showFeesHeading
    />
  )
}

export function ClaimRewardContent({ transaction }: { transaction: OfKind<'CLAIM_REWARD'> }) {
  const { t } = useTranslation()
  const { appName, amount } = transaction
  const tokenSymbol = useSymbol(amount)
  return (
    <PoolDetails
      transaction={transaction}
      texts="transactionDetails"
      description={t('transactionDetails.claimRewardSubtitle', {
        ...namingApp(appName),
        tokenSymbol,
      })}
      title={t('transactionDetails.claimRewardDetails')}
      titleID="ClaimRewardContent/title"
      amount={amount}
    />
  )
}

const earnTitleIDs = {
  Deposit: 'EarnDepositDetails/title',
  Withdraw: 'EarnWithdrawDetails/title',
  Claim: 'EarnFeedItem/title',
}

/** A deposit into an earn pool, a withdrawal from it, or its reward. */
export function EarnContent({ transaction }: { transaction: EarnTransaction }) {
  const { t } = useTranslation()
  const { action, amount, providerId } = earnFacts(transaction)
  const providerName = useEarnPositionProviderName(providerId)
  const tokenSymbol = useSymbol(amount)
  const swap =
    transaction.type === TokenTransactionTypeV2.EarnSwapDeposit
      ? { from: transaction.swap.outAmount, to: amount, testID: 'EarnSwapDeposit/Swap' }
      : undefined
  return (
    <PoolDetails
      transaction={transaction}
      texts="earnFlow.transactionDetails"
      description={
        providerName &&
        t(`earnFlow.transactionDetails.earn${action}Subtitle`, { providerName, tokenSymbol })
      }
      title={t(`earnFlow.transactionDetails.earn${action}Details`)}
      titleID={earnTitleIDs[action]}
      amount={amount}
      swap={swap}
      showNetwork={!!swap}
      showFeesHeading={action === 'Deposit'}
    />
  )
}
