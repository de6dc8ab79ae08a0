import { StyleSheet } from 'react-native'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export const detailStyles = StyleSheet.create({
  value: { ...typeScale.bodyMedium, color: Colors.black, textAlign: 'right' },
  boldValue: { ...typeScale.labelSemiBoldMedium, color: Colors.black, textAlign: 'right' },
  localValue: { ...typeScale.bodySmall, color: Colors.gray3, textAlign: 'right' },
  heading: { ...typeScale.labelSmall, color: Colors.gray4, marginBottom: Spacing.Tiny4 },
  sentence: { ...typeScale.bodyMedium, color: Colors.black },
})

/** What every `LineItemRow` of a transaction's details is given. */
export const detailRow = {
  style: { marginVertical: Spacing.Tiny4 },
  textStyle: typeScale.bodyMedium,
}
