import { createSelector } from '@reduxjs/toolkit'
import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { usePolling } from 'src/networkInfo/usePolling'
import { vibrateSuccess } from 'src/platform/haptics'
import { showNotice } from 'src/platform/notice'
import { useSelector } from 'src/store/hooks'
import { useAllowedNetworksForTransfers } from 'src/transactions/feed/allowedNetworks'
import { SHORT_LIST } from 'src/transactions/feed/consts'
import FeedList from 'src/transactions/feed/FeedList'
import { mergeStandByTransactionsInRange } from 'src/transactions/feed/newer/merge'
import { useTransactionFeedV2Query } from 'src/transactions/feed/newer/useTransactionFeedV2Query'
import { trackCompletionOfCrossChainSwaps } from 'src/transactions/feed/trackCrossChainSwapSuccess'
import type { FeedProps } from 'src/transactions/feed/types'
import {
  allStandbyTransactionsSelector,
  standByTransactionToTokenTransaction,
} from 'src/transactions/selectors'
import {
  type TokenTransaction,
  TokenTransactionTypeV2,
  TransactionStatus,
} from 'src/transactions/types'

const standbyItemsSelector = createSelector([allStandbyTransactionsSelector], (records) =>
  records.map(standByTransactionToTokenTransaction)
)

/** The activity as the app's service tells it, for all networks at once. */
export default function TransactionFeedV2(props: FeedProps) {
  const { t } = useTranslation()
  const networkIds = useAllowedNetworksForTransfers()
  const { transactions, hasNextPage, isFetching, error, fetchNextPage } =
    useTransactionFeedV2Query()
  const standby = useSelector(standbyItemsSelector)
  const { pending, others } = mergeStandByTransactionsInRange(transactions, standby, {
    hasNextPage,
    networkIds,
  })
  useNewlyCompletedTransactions(pending, others)

  // A list that doesn't fill the screen never reaches its end by scrolling. A page that brings nothing
  // at all is followed further at the next poll, so that such pages can't go on forever.
  const count = pending.length + others.length
  const isShort = hasNextPage && count < SHORT_LIST
  usePolling(async () => isShort && fetchNextPage(false), `${isShort} ${transactions.length}`)

  const fetchMoreTransactions = () => {
    if (hasNextPage) void fetchNextPage(true)
    else if (count > SHORT_LIST) showNotice(t('noMoreTransactions'))
  }

  return (
    <FeedList
      {...props}
      pending={pending}
      others={others}
      loading={isFetching}
      error={error}
      showSpinner={isFetching}
      onEndReached={fetchMoreTransactions}
    />
  )
}

/** Makes it felt when something that was shown as pending has completed. */
function useNewlyCompletedTransactions(pending: TokenTransaction[], others: TokenTransaction[]) {
  const pendingBefore = useRef<TokenTransaction[]>([])
  useEffect(() => {
    const completed = pendingBefore.current.filter((before) =>
      others.some(
        ({ transactionHash, status }) =>
          transactionHash === before.transactionHash && status === TransactionStatus.Complete
      )
    )
    pendingBefore.current = pending
    if (completed.length > 0) vibrateSuccess()
    trackCompletionOfCrossChainSwaps(
      completed.filter((item) => item.type === TokenTransactionTypeV2.CrossChainSwapTransaction)
    )
  }, [pending, others])
}
