import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  label: string
  value: string | number
  testID?: string
}

/** A line of a card that sums up pools. A figure that doesn't fit goes below its label, whole. */
export default function FigureRow({ label, value, testID }: Props) {
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.value} testID={testID}>
        {value}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.Smallest8 },
  label: { ...typeScale.bodySmall, color: Colors.gray3, flexShrink: 1 },
  value: { ...typeScale.labelSemiBoldSmall, color: Colors.black, flexGrow: 1, textAlign: 'right' },
})
