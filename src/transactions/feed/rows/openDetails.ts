import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { TokenTransaction } from 'src/transactions/types'

export const trackSelection = ({ type }: TokenTransaction) =>
  AppAnalytics.track(HomeEvents.transaction_feed_item_select, { itemType: type })

export const openDetails = (transaction: TokenTransaction) =>
  navigate(Screens.TransactionDetailsScreen, { transaction })
