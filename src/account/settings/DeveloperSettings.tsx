import { StyleSheet, View } from 'react-native'
import { clearStoredAccount } from 'src/account/actions'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SettingsEvents } from 'src/analytics/Events'
import { sessionIdSelector } from 'src/app/selectors'
import TextButton from 'src/components/TextButton'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { ensurePincode } from 'src/pincode/authentication'
import { clipboard } from 'src/platform/clipboard'
import { experiments } from 'src/platform/experiments'
import { useDispatch, useSelector } from 'src/store/hooks'
import { contentPadding, Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'
import { walletAddressSelector } from 'src/web3/selectors'

/** For the app's developers, who read English. */
export default function DeveloperSettings() {
  const dispatch = useDispatch()
  const address = useSelector(walletAddressSelector)
  const sessionId = useSelector(sessionIdSelector)
  const stableId = experiments.stableId()

  const copy = async (text: string) => {
    await clipboard.write(text)
    Logger.showMessage('Copied to Clipboard')
  }
  const reset = async () => {
    if (!(await ensurePincode(true))) return
    AppAnalytics.track(SettingsEvents.completed_account_removal)
    dispatch(clearStoredAccount(address ?? ''))
  }

  const entries = [
    { label: `Session ID: ${sessionId}`, onPress: () => copy(sessionId) },
    { label: `Statsig Stable ID: ${stableId}`, onPress: () => copy(stableId) },
    { label: 'See App Assets', onPress: () => navigate(Screens.DebugImages) },
    { label: 'App Quick Reset', onPress: reset },
  ]
  return (
    <View style={styles.list}>
      {entries.map(({ label, onPress }) => (
        <TextButton key={label} onPress={onPress}>
          {label}
        </TextButton>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  list: { padding: contentPadding, gap: Spacing.Thick24 },
})
