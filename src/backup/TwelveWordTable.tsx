import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** The words with their places, in rows of three, or fewer where the longest word would not fit. */
export default function TwelveWordTable({ words }: { words: string[] }) {
  return (
    <View style={styles.table} role="list">
      {words.map((word, index) => (
        // The same word may stand in two places.
        // biome-ignore lint/suspicious/noArrayIndexKey: see above
        <View key={index} style={styles.cell} role="listitem" accessible>
          <Text style={styles.place}>{index + 1}</Text>
          <Text style={styles.word}>{word}</Text>
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  table: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    paddingVertical: Spacing.Smallest8,
    paddingHorizontal: Spacing.Tiny4,
  },
  cell: {
    flexDirection: 'row',
    alignItems: 'baseline',
    gap: textLength(4) as number,
    flexGrow: 1,
    flexBasis: '30%',
    minWidth: textLength(97),
    paddingVertical: Spacing.Small12,
    paddingHorizontal: 2,
  },
  place: {
    ...typeScale.bodyXSmall,
    color: Colors.gray3,
    minWidth: textLength(16),
    textAlign: 'right',
  },
  word: { ...typeScale.labelSemiBoldSmall, flexShrink: 1 },
})
