/*
 * Shows the recovery phrase as an editable field with a paste button, or as a single line beside a
 * spinner, depending on status. The parent owns the text: typing and pasting both go out through
 * onInputChange and come back as inputValue. The clipboard hook belongs to the editable form
 * alone, so it isn't mounted while an import is processed.
 */
import { useTranslation } from 'react-i18next'
import { Dimensions, StyleSheet, View } from 'react-native'
import { phraseField } from 'src/backup/phraseField'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Card from 'src/components/Card'
import Text from 'src/components/Text'
import CTextInput from 'src/components/TextInput'
import ClipboardAwarePasteButton from 'src/import/ClipboardAwarePasteButton'
import { useClipboard } from 'src/import/useClipboard'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Shadow, Spacing } from 'src/styles/styles'

export enum RecoveryPhraseInputStatus {
  Inputting = 'Inputting',
  Processing = 'Processing',
}

interface Props {
  status: RecoveryPhraseInputStatus
  inputValue: string
  inputPlaceholder: string
  onInputChange: (value: string) => void
  /** Whether pasting the text makes sense. */
  shouldShowClipboard: (clipboardContent: string) => boolean
}

/** Room for 24 words, whatever the width. */
const LINES = Math.ceil(1920 / Dimensions.get('window').width)

export default function RecoveryPhraseInput(props: Props) {
  return props.status === RecoveryPhraseInputStatus.Inputting ? (
    <Inputting {...props} />
  ) : (
    <Processing {...props} />
  )
}

/**
 * The field's height comes from LINES, computed once when the module loads: a window 390 wide
 * gives 1920 / 390 = 4.92, so 5 lines, and one 320 wide gives 6.
 */
function Inputting({ inputValue, inputPlaceholder, onInputChange, shouldShowClipboard }: Props) {
  const { t } = useTranslation()
  const [hasClipboardText, clipboardContent, getClipboardContent] = useClipboard()
  // Ignores case and compares only the beginning, so words typed after a paste don't bring the
  // button back: "legal winner thank" still counts as a paste of "Legal winner".
  const isPasted = inputValue.toLowerCase().startsWith(clipboardContent.toLowerCase())
  // hasClipboardText alone is enough to show the paste button. Otherwise the known content must
  // not be in the field yet and must pass the parent's check.
  return (
    <Card rounded shadow={null} style={styles.active}>
      <Text style={styles.label}>{t('accountKey')}</Text>
      <CTextInput
        {...phraseField}
        value={inputValue}
        placeholder={inputPlaceholder}
        placeholderTextColor={Colors.gray3}
        onChangeText={onInputChange}
        accessibilityLabel={t('accountKey')}
        numberOfLines={LINES}
        showClearButton={false}
        testID="ImportWalletBackupKeyInputField"
      />
      <ClipboardAwarePasteButton
        getClipboardContent={getClipboardContent}
        shouldShow={hasClipboardText || (!isPasted && shouldShowClipboard(clipboardContent))}
        onPress={onInputChange}
      />
    </Card>
  )
}

/**
 * The phrase is cut to one line, and an empty one is drawn as a space so that the line keeps its
 * height.
 */
function Processing({ inputValue }: Props) {
  const { t } = useTranslation()
  return (
    <Card rounded shadow={Shadow.SoftLight} style={styles.processing}>
      <View style={styles.phrase}>
        <Text style={[styles.label, styles.dimmed]}>{t('accountKey')}</Text>
        <Text style={styles.phraseText} numberOfLines={1}>
          {inputValue || ' '}
        </Text>
      </View>
      <ActivityIndicator />
    </Card>
  )
}

const styles = StyleSheet.create({
  active: {
    backgroundColor: Colors.gray1,
    borderWidth: 1,
    borderColor: Colors.gray2,
    paddingBottom: 0,
  },
  processing: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Regular16 },
  label: typeScale.labelSemiBoldSmall,
  dimmed: { opacity: 0.5 },
  phrase: { flex: 1 },
  phraseText: { ...typeScale.bodyMedium, marginTop: Spacing.Tiny4 },
})
