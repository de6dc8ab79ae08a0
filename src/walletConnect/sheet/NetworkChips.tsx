import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export default function NetworkChips({ networkNames }: { networkNames: string[] }) {
  return (
    <View style={styles.row} testID="NetworkChips">
      {networkNames.map((name) => (
        <View key={name} style={styles.chip}>
          <Text style={styles.name}>{name}</Text>
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.Tiny4 },
  chip: {
    paddingVertical: Spacing.Tiny4,
    paddingHorizontal: Spacing.Smallest8,
    borderRadius: 8,
    backgroundColor: Colors.gray1,
  },
  name: typeScale.labelXSmall,
})
