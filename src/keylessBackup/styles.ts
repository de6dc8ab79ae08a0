import { StyleSheet } from 'react-native'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** What the screens of the backup have in common. */
export const common = StyleSheet.create({
  content: { padding: Spacing.Thick24, gap: Spacing.Regular16 },
  centred: { justifyContent: 'center' },
  image: { width: 240, height: 200, maxWidth: '100%', alignSelf: 'center' },
  title: { ...typeScale.titleMedium, color: Colors.black, textAlign: 'center' },
  text: { ...typeScale.bodyMedium, color: Colors.black, textAlign: 'center' },
  textButton: { alignSelf: 'center', paddingVertical: Spacing.Small12 },
})
