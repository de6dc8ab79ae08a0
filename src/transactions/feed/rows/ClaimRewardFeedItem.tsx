import { useTranslation } from 'react-i18next'
import { namingApp } from 'src/transactions/feed/pools'
import PoolRow from 'src/transactions/feed/rows/PoolRow'
import type { OfKind } from 'src/transactions/feed/types'

export default function ClaimRewardFeedItem({
  transaction,
}: {
  transaction: OfKind<'CLAIM_REWARD'>
}) {
  const { t } = useTranslation()
  return (
    <PoolRow
      name="ClaimRewardFeedItem"
      transaction={transaction}
      title={t('transactionFeed.claimRewardTitle')}
      subtitle={t('transactionFeed.claimRewardSubtitle', namingApp(transaction.appName))}
      amount={transaction.amount}
      amountID="ClaimRewardFeedItem/amount"
    />
  )
}
