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

/** The texts of an earn transaction name its pool's provider, if that is known. */
function useEarnFacts(transaction: EarnTransaction) {
  const { amount, providerId } = earnFacts(transaction)
  const providerName = useEarnPositionProviderName(providerId)
  return { amount, providerName, tokenSymbol: useSymbol(amount) }
}

export function EarnDepositContent({
  transaction,
}: {
  transaction: OfKind<'EARN_DEPOSIT' | 'EARN_SWAP_DEPOSIT'>
}) {
  const { t } = useTranslation()
  const { amount, providerName, tokenSymbol } = useEarnFacts(transaction)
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
        t('earnFlow.transactionDetails.earnDepositSubtitle', { providerName, tokenSymbol })
      }
      title={t('earnFlow.transactionDetails.earnDepositDetails')}
      titleID="EarnDepositDetails/title"
      amount={amount}
      swap={swap}
      showNetwork={!!swap}
      showFeesHeading
    />
  )
}

export function EarnWithdrawContent({ transaction }: { transaction: OfKind<'EARN_WITHDRAW'> }) {
  const { t } = useTranslation()
  const { amount, providerName, tokenSymbol } = useEarnFacts(transaction)
  return (
    <PoolDetails
      transaction={transaction}
      texts="earnFlow.transactionDetails"
      description={
        providerName &&
        t('earnFlow.transactionDetails.earnWithdrawSubtitle', { providerName, tokenSymbol })
      }
      title={t('earnFlow.transactionDetails.earnWithdrawDetails')}
      titleID="EarnWithdrawDetails/title"
      amount={amount}
    />
  )
}

export function EarnClaimContent({ transaction }: { transaction: OfKind<'EARN_CLAIM_REWARD'> }) {
  const { t } = useTranslation()
  const { amount, providerName, tokenSymbol } = useEarnFacts(transaction)
  return (
    <PoolDetails
      transaction={transaction}
      texts="earnFlow.transactionDetails"
      description={
        providerName &&
        t('earnFlow.transactionDetails.earnClaimSubtitle', { providerName, tokenSymbol })
      }
      title={t('earnFlow.transactionDetails.earnClaimDetails')}
      titleID="EarnFeedItem/title"
      amount={amount}
    />
  )
}
