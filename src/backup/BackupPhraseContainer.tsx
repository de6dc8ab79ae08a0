import { StyleSheet, View } from 'react-native'
import TwelveWordTable from 'src/backup/TwelveWordTable'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** Shows a recovery phrase, once there is one. */
export default function BackupPhraseContainer({ phrase }: { phrase: string | null }) {
  const words = phrase?.split(' ') ?? []
  return (
    <View
      style={[styles.phrase, !phrase && styles.awaited]}
      accessibilityLabel={phrase ?? ''}
      testID="AccountKeyWordsContainer"
    >
      {words.length === 12 ? (
        <TwelveWordTable words={words} />
      ) : (
        !!phrase && <Text style={styles.phraseText}>{phrase}</Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  phrase: { borderWidth: 1, borderColor: Colors.gray2, borderRadius: 8, minHeight: 64 },
  awaited: { minHeight: 194 }, // the table's height
  phraseText: { ...typeScale.bodyLarge, fontSize: 22, lineHeight: 32, padding: Spacing.Regular16 },
})
