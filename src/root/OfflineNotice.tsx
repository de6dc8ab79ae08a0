import { StyleSheet, View } from 'react-native'
import DisconnectBanner from 'src/components/connected/DisconnectBanner'
import { isAppConnected } from 'src/networkInfo/selectors'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'
import { useHasLasted } from 'src/utils/useHasLasted'

/** The app's start, or a change from Wi-Fi to mobile data, is no reason to move what somebody is about to press. */
const OFFLINE_AFTER_MS = 1000

export const useIsOffline = () => useHasLasted(!useSelector(isAppConnected), OFFLINE_AFTER_MS)

/** A line above a tab's content, which may be old. */
export default function OfflineNotice() {
  return (
    <View style={styles.line}>
      <DisconnectBanner allowFontScaling />
    </View>
  )
}

const styles = StyleSheet.create({
  line: {
    backgroundColor: Colors.white,
    paddingHorizontal: Spacing.Regular16,
    paddingBottom: Spacing.Smallest8,
  },
})
