import { useState, useSyncExternalStore } from 'react'
import { useTranslation } from 'react-i18next'
import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { usePolling } from 'src/networkInfo/usePolling'
import { showNotice } from 'src/platform/notice'
import { useSelector } from 'src/store/hooks'
import { useAllowedNetworkIdsForTransfers } from 'src/transactions/feed/allowedNetworks'
import { SHORT_LIST } from 'src/transactions/feed/consts'
import FeedList from 'src/transactions/feed/FeedList'
import { LegacyFeed } from 'src/transactions/feed/legacy/LegacyFeed'
import { mergeWithStandby } from 'src/transactions/feed/legacy/merge'
import { deduplicateTransactions } from 'src/transactions/feed/lists'
import type { FeedProps } from 'src/transactions/feed/types'
import {
  confirmedStandbyTransactionsSelector,
  pendingStandbyTransactionsSelector,
  transactionsSelector,
} from 'src/transactions/selectors'
import { TokenTransactionTypeV2 } from 'src/transactions/types'
import { walletAddressSelector } from 'src/web3/selectors'

const { Deposit, Withdraw, ClaimReward } = TokenTransactionTypeV2
const KINDS_OF_THE_NEWER_FEED = [Deposit, Withdraw, ClaimReward]

/** The activity as the data service tells it, network by network. */
export default function TransactionFeed(props: FeedProps) {
  const networkIds = useAllowedNetworkIdsForTransfers()
  const { transactions, loading, error, fetchingMoreTransactions, fetchMoreTransactions } =
    useFetchTransactions()
  const pending = useSelector(pendingStandbyTransactionsSelector)
  const confirmed = useSelector(confirmedStandbyTransactionsSelector)
  // An earlier list may have heard of a payment after this one was opened, and its standby record went then.
  const stored = useSelector(transactionsSelector)
  const fetched = deduplicateTransactions(stored, transactions).filter(
    ({ type }) => !KINDS_OF_THE_NEWER_FEED.includes(type)
  )
  const items = mergeWithStandby(fetched, { pending, confirmed }, networkIds)

  return (
    <FeedList
      {...props}
      {...items}
      loading={loading}
      error={error}
      showSpinner={fetchingMoreTransactions}
      onEndReached={fetchMoreTransactions}
    />
  )
}

export function useFetchTransactions() {
  const { t } = useTranslation()
  const address = useSelector(walletAddressSelector)
  const localCurrencyCode = useSelector(getLocalCurrencyCode)
  const networkIds = useAllowedNetworkIdsForTransfers()
  const [feed] = useState(() => new LegacyFeed(address, localCurrencyCode))
  const fetched = useSyncExternalStore(feed.subscribe, feed.snapshot)
  usePolling(() => feed.poll(networkIds), networkIds.join())

  const fetchMoreTransactions = () => {
    if (feed.hasNextPage()) void feed.fetchMore()
    else if (feed.snapshot().transactions.length > SHORT_LIST) showNotice(t('noMoreTransactions'))
  }
  return { ...fetched, fetchMoreTransactions }
}
