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

/** What the details of all earn transactions share. Their description needs the name of the pool's provider. */
function useEarnDetails(transaction: EarnTransaction, action: 'Deposit' | 'Withdraw' | 'Claim') {
  const { t } = useTranslation()
  const { amount, providerId } = earnFacts(transaction)
  const providerName = useEarnPositionProviderName(providerId)
  const tokenSymbol = useSymbol(amount)
  return {
    transaction,
    texts: 'earnFlow.transactionDetails',
    description:
      providerName &&
      t(`earnFlow.transactionDetails.earn${action}Subtitle`, { providerName, tokenSymbol }),
    title: t(`earnFlow.transactionDetails.earn${action}Details`),
    amount,
  } as const
}

export function EarnDepositContent({
  transaction,
}: {
  transaction: OfKind<'EARN_DEPOSIT' | 'EARN_SWAP_DEPOSIT'>
}) {
  const details = useEarnDetails(transaction, 'Deposit')
  const swap =
    transaction.type === TokenTransactionTypeV2.EarnSwapDeposit
      ? { from: transaction.swap.outAmount, to: details.amount, testID: 'EarnSwapDeposit/Swap' }
      : undefined
  return (
    <PoolDetails
      {...details}
      titleID="EarnDepositDetails/title"
      swap={swap}
      showNetwork={!!swap}
      showFeesHeading
    />
  )
}

export function EarnWithdrawContent({ transaction }: { transaction: OfKind<'EARN_WITHDRAW'> }) {
  const details = useEarnDetails(transaction, 'Withdraw')
  return <PoolDetails {...details} titleID="EarnWithdrawDetails/title" />
}

export function EarnClaimContent({ transaction }: { transaction: OfKind<'EARN_CLAIM_REWARD'> }) {
  const details = useEarnDetails(transaction, 'Claim')
  return <PoolDetails {...details} titleID="EarnFeedItem/title" />
}
