import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import { useNotifications } from 'src/home/notifications/useNotifications'
import NotificationBellIcon from 'src/icons/NotificationBellIcon'
import TopBarIconButtonV2 from 'src/navigator/headers/TopBarIconButtonV2'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'

export default function NotificationBell({ testID }: { testID?: string }) {
  const { t } = useTranslation()
  const hasNotifications = useNotifications().length > 0
  const openCenter = () => {
    AppAnalytics.track(HomeEvents.notification_bell_pressed, { hasNotifications })
    navigate(Screens.NotificationCenter)
  }
  return (
    <TopBarIconButtonV2
      icon={
        <NotificationBellIcon notificationMark={hasNotifications ? Colors.accent : undefined} />
      }
      onPress={openCenter}
      accessibilityLabel={t('notifications')}
      testID={testID}
    />
  )
}
