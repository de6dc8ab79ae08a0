import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useSelector } from 'src/store/hooks'
import TransactionFeed from 'src/transactions/feed/legacy/TransactionFeed'
import TransactionFeedV2 from 'src/transactions/feed/newer/TransactionFeedV2'
import type { FeedProps } from 'src/transactions/feed/types'
import { walletAddressSelector } from 'src/web3/selectors'

/** The wallet's activity, from the service that the gate names. It polls as long as it is mounted and the app in sight. */
export default function Feed(props: FeedProps) {
  const isNewer = useFeatureGate(StatsigFeatureGates.SHOW_ZERION_TRANSACTION_FEED)
  // What was fetched is one wallet's, valued in one currency.
  const key = `${useSelector(walletAddressSelector)} ${useSelector(getLocalCurrencyCode)}`
  return isNewer ? (
    <TransactionFeedV2 key={key} {...props} />
  ) : (
    <TransactionFeed key={key} {...props} />
  )
}
