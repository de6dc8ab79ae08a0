/*
 * Draws a faint line, one point high, that takes its width from its parent.
 */
import { StyleSheet, View } from 'react-native'
import { Colors } from 'src/styles/colors'

export default function FormUnderline() {
  return <View style={styles.line} />
}

const styles = StyleSheet.create({
  line: { height: 1, backgroundColor: Colors.onboardingBrownLight, opacity: 0.2 },
})
