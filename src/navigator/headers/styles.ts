import { Platform, StyleSheet } from 'react-native'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { width } from 'src/styles/styles'

/** The height of the navigator's headers, for what stands in the place of one. */
export const HEADER_HEIGHT = Platform.select({ ios: 44, android: 56, default: 64 })

export const styles = StyleSheet.create({
  // Leaves room for the buttons on both sides.
  headerTitle: { ...typeScale.labelSemiBoldMedium, color: Colors.black, maxWidth: 0.6 * width },
  headerSubTitle: { ...typeScale.bodySmall, color: Colors.gray4 },
  header: { alignItems: 'center', justifyContent: 'center' },
  screenHeader: { textAlign: 'center', fontWeight: undefined },
  topElementsContainer: { flexDirection: 'row', alignItems: 'center' },
})
