import { useTranslation } from 'react-i18next'
import FeedRow from 'src/transactions/feed/rows/FeedRow'
import { openDetails, trackSelection } from 'src/transactions/feed/rows/openDetails'
import TransactionFeedItemImage from 'src/transactions/feed/rows/TransactionFeedItemImage'
import type { OfKind } from 'src/transactions/feed/types'

export default function TokenApprovalFeedItem({
  transaction,
}: {
  transaction: OfKind<'APPROVAL'>
}) {
  const { t } = useTranslation()
  const { type, status, networkId, transactionHash } = transaction
  const open = () => {
    openDetails(transaction)
    trackSelection(transaction)
  }
  return (
    <FeedRow
      name="TokenApprovalFeedItem"
      testID={`TokenApprovalFeedItem/${transactionHash}`}
      title={t('transactionFeed.approvalTransactionTitle')}
      onPress={open}
      image={
        <TransactionFeedItemImage status={status} transactionType={type} networkId={networkId} />
      }
    />
  )
}
