import { StyleSheet, View } from 'react-native'
import NotificationBell from 'src/home/notifications/NotificationBell'
import SettingsGearButton from 'src/home/SettingsGearButton'
import QrScanButton from 'src/navigator/headers/QrScanButton'
import { styles as headerStyles } from 'src/navigator/headers/styles'
import { Spacing } from 'src/styles/styles'

export default function TabHeaderButtons() {
  return (
    <View style={[headerStyles.topElementsContainer, styles.buttons]}>
      <QrScanButton testID="WalletHome/QRScanButton" />
      <SettingsGearButton testID="WalletHome/SettingsGearButton" />
      <NotificationBell testID="WalletHome/NotificationBell" />
    </View>
  )
}

const styles = StyleSheet.create({ buttons: { marginRight: Spacing.Tiny4 } })
