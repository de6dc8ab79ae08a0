import { useTranslation } from 'react-i18next'
import type { StyleProp, ViewStyle } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { QrScreenEvents } from 'src/analytics/Events'
import ScanIcon from 'src/icons/ScanIcon'
import TopBarIconButtonV2 from 'src/navigator/headers/TopBarIconButtonV2'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'

interface Props {
  testID?: string
  size?: number
  style?: StyleProp<ViewStyle>
}

export default function QrScanButton({ testID, size, style }: Props) {
  const { t } = useTranslation()
  const openScanner = () => {
    AppAnalytics.track(QrScreenEvents.qr_scanner_open)
    navigate(Screens.QRNavigator, { screen: Screens.QRScanner })
  }
  return (
    <TopBarIconButtonV2
      icon={<ScanIcon size={size} />}
      testID={testID}
      style={style}
      onPress={openScanner}
      accessibilityLabel={t('scanCode')}
    />
  )
}
