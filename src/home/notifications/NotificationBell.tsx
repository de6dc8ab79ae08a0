import { useTranslation } from 'react-i18next'
import type { StyleProp, ViewStyle } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import { useNotifications } from 'src/home/notifications/useNotifications'
import NotificationBellIcon from 'src/icons/NotificationBellIcon'
import TopBarIconButtonV2 from 'src/navigator/headers/TopBarIconButtonV2'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { Colors } from 'src/styles/colors'

interface Props {
  testID?: string
  size?: number
  style?: StyleProp<ViewStyle>
}

export default function NotificationBell({ testID, size, style }: Props) {
  const { t } = useTranslation()
  const hasNotifications = useNotifications().length > 0
  const openCenter = () => {
    AppAnalytics.track(HomeEvents.notification_bell_pressed, { hasNotifications })
    navigate(Screens.NotificationCenter)
  }
  return (
    <TopBarIconButtonV2
      icon={
        <NotificationBellIcon
          size={size}
          notificationMark={hasNotifications ? Colors.accent : undefined}
        />
      }
      style={style}
      onPress={openCenter}
      accessibilityLabel={t('notifications')}
      testID={testID}
    />
  )
}
