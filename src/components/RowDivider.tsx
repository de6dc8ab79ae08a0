import { StyleSheet, View } from 'react-native'
import { Colors } from 'src/styles/colors'
import { Spacing } from 'src/styles/styles'

export default function RowDivider({ color = Colors.gray2 }: { color?: string }) {
  return <View style={[styles.line, { backgroundColor: color }]} />
}

const styles = StyleSheet.create({
  line: { width: '100%', height: 1, marginVertical: Spacing.Regular16 },
})
