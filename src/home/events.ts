import type { HomeEvents } from 'src/analytics/Events'
import type { ScrollDirection } from 'src/analytics/types'
import type { HomeActionName } from 'src/buildFeatures'
import type { NotificationBannerCTATypes, NotificationType } from 'src/home/types'
import type { NetworkId } from 'src/web3/networks'

type Card = {
  notificationId: string
  notificationType: NotificationType
  /** Absent on the home tab. */
  notificationPositionInList?: number
}

type Contract = {
  networkId: NetworkId
  contractAddress: string
}

export interface HomeEventProperties {
  [HomeEvents.home_action_pressed]: { action: HomeActionName }
  [HomeEvents.notification_scroll]: { direction: ScrollDirection }
  [HomeEvents.notification_impression]: Card
  [HomeEvents.notification_select]: Card & { selectedAction: NotificationBannerCTATypes }
  [HomeEvents.notification_bell_pressed]: { hasNotifications: boolean }
  [HomeEvents.notification_center_opened]: { notificationsCount: number }
  [HomeEvents.nft_celebration_displayed]: Contract
  [HomeEvents.nft_celebration_animation_displayed]: {
    userInterrupted: boolean
    durationInSeconds: number
  }
  [HomeEvents.nft_reward_accept]: Contract & { remainingDays: number }
  [HomeEvents.nft_reward_dismiss]: Contract & { remainingDays: number }
}
