import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import type { CallToAction, SimpleAction } from 'src/home/notifications/types'
import { NotificationBannerCTATypes } from 'src/home/types'

/** A card's button, which records the choice before it acts. */
export const button = (
  { id, type }: Pick<SimpleAction, 'id' | 'type'>,
  selectedAction: NotificationBannerCTATypes,
  text: string,
  act: () => void
): CallToAction => ({
  text,
  isSecondary: selectedAction === NotificationBannerCTATypes.decline,
  onPress: ({ index }) => {
    AppAnalytics.track(HomeEvents.notification_select, {
      notificationType: type,
      selectedAction,
      notificationId: id,
      notificationPositionInList: index,
    })
    act()
  },
})
