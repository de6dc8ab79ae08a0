import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { EarnEvents } from 'src/analytics/Events'
import { useEarnPositionProviderName } from 'src/earn/hooks'
import { earnFacts } from 'src/transactions/feed/pools'
import PoolRow from 'src/transactions/feed/rows/PoolRow'
import type { EarnTransaction } from 'src/transactions/feed/types'

export default function EarnFeedItem({ transaction }: { transaction: EarnTransaction }) {
  const { t } = useTranslation()
  const { action, amount, providerId } = earnFacts(transaction)
  const providerName = useEarnPositionProviderName(providerId)
  return (
    <PoolRow
      name="EarnFeedItem"
      transaction={transaction}
      title={t(`earnFlow.transactionFeed.earn${action}Title`)}
      subtitle={
        providerName && t(`earnFlow.transactionFeed.earn${action}Subtitle`, { providerName })
      }
      amount={amount}
      isOutgoing={action === 'Deposit'}
      track={() =>
        AppAnalytics.track(EarnEvents.earn_feed_item_select, { origin: transaction.type })
      }
    />
  )
}
