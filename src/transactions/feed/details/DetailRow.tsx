import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  label: string
  isBold?: boolean
  labelID?: string
  testID?: string
  /** The value, and what stands under it. */
  children: ReactNode
}

/** A label at the left and its value at the right, or under it when large letters leave no room. */
export default function DetailRow({ label, isBold, labelID, testID, children }: Props) {
  return (
    <View style={styles.row} testID={testID}>
      <Text style={[styles.label, isBold && typeScale.labelSemiBoldMedium]} testID={labelID}>
        {label}
      </Text>
      <View style={styles.values}>{children}</View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: Spacing.Small12,
    marginVertical: Spacing.Tiny4,
  },
  label: { ...typeScale.bodyMedium, color: Colors.black, maxWidth: '100%' },
  values: { marginLeft: 'auto', maxWidth: '100%' },
})

export const detailStyles = StyleSheet.create({
  value: { ...typeScale.bodyMedium, color: Colors.black, textAlign: 'right' },
  boldValue: { ...typeScale.labelSemiBoldMedium, color: Colors.black, textAlign: 'right' },
  localValue: { ...typeScale.bodySmall, color: Colors.gray3, textAlign: 'right' },
  heading: { ...typeScale.labelSmall, color: Colors.gray4, marginBottom: Spacing.Tiny4 },
  sentence: { ...typeScale.bodyMedium, color: Colors.black },
})
