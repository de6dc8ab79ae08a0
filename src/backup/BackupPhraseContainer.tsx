import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { copyText } from 'src/alert/copyText'
import { phraseField } from 'src/backup/phraseField'
import TwelveWordTable from 'src/backup/TwelveWordTable'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import CTextInput from 'src/components/TextInput'
import { withTextInputPasteAware } from 'src/components/withTextInputPasteAware'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { isValidBackupPhrase } from 'src/web3/mnemonic'

export enum BackupPhraseContainerMode {
  READONLY = 'READONLY',
  INPUT = 'INPUT',
}

export enum BackupPhraseType {
  BACKUP_KEY = 'BACKUP_KEY',
}

interface Props {
  /** The phrase, once there is one. */
  value?: string | null
  mode: BackupPhraseContainerMode
  type: BackupPhraseType
  includeHeader?: boolean
  showCopy?: boolean
  style?: StyleProp<ViewStyle>
  readOnlyStyle?: StyleProp<ViewStyle>
  /** The input's. */
  testID?: string
  onChangeText?: (phrase: string) => void
}

/** Shows a recovery phrase, or takes one. */
export default function BackupPhraseContainer({
  value: phrase,
  mode,
  type,
  includeHeader = true,
  showCopy = false,
  style,
  readOnlyStyle,
  testID,
  onChangeText,
}: Props) {
  const { t } = useTranslation()
  const words = phrase?.split(' ') ?? []

  const onPressCopy = () => {
    if (phrase) void copyText(phrase, t('copied'))
  }

  return (
    <View style={style}>
      <View style={styles.header}>
        {type === BackupPhraseType.BACKUP_KEY && includeHeader && (
          <Text style={styles.heading}>{t('writeDownKeyExperimental')}</Text>
        )}
        {showCopy && (
          <TextButton onPress={onPressCopy} containerStyle={styles.copy}>
            {t('copy')}
          </TextButton>
        )}
      </View>
      {mode === BackupPhraseContainerMode.READONLY ? (
        <View
          style={[styles.phrase, !phrase && styles.awaited, readOnlyStyle]}
          accessibilityLabel={phrase ?? ''}
          testID="AccountKeyWordsContainer"
        >
          {words.length === 12 ? (
            <TwelveWordTable words={words} />
          ) : (
            !!phrase && <Text style={styles.phraseText}>{phrase}</Text>
          )}
        </View>
      ) : (
        <PhraseInput
          {...phraseField}
          numberOfLines={5}
          style={styles.input}
          value={phrase ?? ''}
          placeholder={t('backupPhrasePlaceholder')}
          placeholderTextColor={Colors.gray3}
          accessibilityLabel={t('accountKey')}
          onChangeText={(text) => onChangeText?.(text)}
          enablesReturnKeyAutomatically
          shouldShowClipboard={isValidBackupPhrase}
          testID={testID}
        />
      )}
    </View>
  )
}

const PhraseInput = withTextInputPasteAware(CTextInput, { top: 'auto', right: 12, bottom: 12 })

const styles = StyleSheet.create({
  header: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.Small12 },
  heading: { ...typeScale.labelSemiBoldMedium, marginBottom: Spacing.Regular16 },
  copy: { marginLeft: 'auto', marginBottom: Spacing.Regular16 },
  phrase: { borderWidth: 1, borderColor: Colors.gray2, borderRadius: 8, minHeight: 64 },
  awaited: { minHeight: 194 }, // the table's height
  phraseText: { ...typeScale.bodyLarge, fontSize: 22, lineHeight: 32, padding: Spacing.Regular16 },
  input: {
    minHeight: 125,
    borderWidth: 1,
    borderColor: Colors.gray2,
    borderRadius: 8,
    paddingHorizontal: Spacing.Small12,
  },
})
