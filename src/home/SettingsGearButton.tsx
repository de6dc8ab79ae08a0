import { useTranslation } from 'react-i18next'
import type { StyleProp, ViewStyle } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import GearIcon from 'src/icons/GearIcon'
import TopBarIconButtonV2 from 'src/navigator/headers/TopBarIconButtonV2'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'

interface Props {
  testID?: string
  size?: number
  style?: StyleProp<ViewStyle>
}

export default function SettingsGearButton({ testID, size, style }: Props) {
  const { t } = useTranslation()
  const openSettings = () => {
    AppAnalytics.track(HomeEvents.account_circle_tapped)
    navigate(Screens.SettingsMenu)
  }
  return (
    <TopBarIconButtonV2
      icon={<GearIcon size={size} />}
      testID={testID}
      style={style}
      onPress={openSettings}
      accessibilityLabel={t('settings')}
    />
  )
}
