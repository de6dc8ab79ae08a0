import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { usePolling } from 'src/networkInfo/usePolling'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useSelector } from 'src/store/hooks'
import type { StoreState } from 'src/store/StoreState'
import TransactionFeed from 'src/transactions/feed/legacy/TransactionFeed'
import TransactionFeedV2 from 'src/transactions/feed/newer/TransactionFeedV2'
import { readWholeActivity } from 'src/transactions/feed/readWholeActivity'
import type { FeedProps } from 'src/transactions/feed/types'
import { walletAddressSelector } from 'src/web3/selectors'

/** Without prices nobody could tell whom the owner has paid a dollar. */
const isActivityUnreadSelector = ({ transactions, tokens }: StoreState) =>
  !transactions.isActivityRead && Object.keys(tokens.tokenBalances).length > 0

/** The wallet's activity, from the service that the gate names. It polls as long as it is mounted and the app in sight. */
export default function Feed(props: FeedProps) {
  const isNewer = useFeatureGate(StatsigFeatureGates.SHOW_ZERION_TRANSACTION_FEED)
  // What was fetched is one wallet's, valued in one currency.
  const key = `${useSelector(walletAddressSelector)} ${useSelector(getLocalCurrencyCode)}`
  const isUnread = useSelector(isActivityUnreadSelector)
  usePolling(async () => isUnread && readWholeActivity(isNewer), `${key} ${isNewer} ${isUnread}`)
  return isNewer ? (
    <TransactionFeedV2 key={key} {...props} />
  ) : (
    <TransactionFeed key={key} {...props} />
  )
}
