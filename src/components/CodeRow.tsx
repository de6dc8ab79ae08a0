import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Text from 'src/components/Text'
import TextInput from 'src/components/TextInput'
import { withTextInputPasteAware } from 'src/components/withTextInputPasteAware'
import Checkmark from 'src/icons/Checkmark'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export enum CodeRowStatus {
  DISABLED,
  INPUTTING,
  PROCESSING,
  RECEIVED,
  ACCEPTED,
}

interface Props {
  status: CodeRowStatus
  inputValue: string
  inputPlaceholder: string
  onInputChange: (text: string) => void
  shouldShowClipboard: (text: string) => boolean
  accessibilityLabel?: string
  testID?: string
}

const CodeInput = withTextInputPasteAware(TextInput)

/** One row for a code or an address, from waiting for it to having accepted it. */
export default function CodeRow({
  status,
  inputValue,
  inputPlaceholder,
  onInputChange,
  ...inputProps
}: Props) {
  const { t } = useTranslation()
  const line = (whenEmpty: string) => (
    <Text numberOfLines={1} style={styles.text}>
      {inputValue ? `${inputValue.slice(0, 25)}...` : whenEmpty}
    </Text>
  )

  switch (status) {
    case CodeRowStatus.DISABLED:
      return (
        <View style={[styles.box, styles.row, styles.grey, styles.border]}>
          <Text numberOfLines={1} style={styles.text}>
            {inputPlaceholder}
          </Text>
        </View>
      )
    case CodeRowStatus.INPUTTING:
      return (
        <View style={[styles.box, styles.border]}>
          <CodeInput
            {...inputProps}
            value={inputValue}
            placeholder={inputPlaceholder}
            placeholderTextColor={Colors.gray3}
            onChangeText={onInputChange}
            autoCapitalize="none"
            autoCorrect={false}
            style={styles.input}
          />
        </View>
      )
    case CodeRowStatus.PROCESSING:
      return (
        <View style={[styles.box, styles.row, styles.border]}>
          {line(t('processing'))}
          <ActivityIndicator />
        </View>
      )
    case CodeRowStatus.RECEIVED:
      return <View style={[styles.box, styles.row, styles.grey]}>{line(t('processing'))}</View>
    case CodeRowStatus.ACCEPTED:
      return (
        <View style={[styles.box, styles.row, styles.grey]}>
          {line(t('accepted'))}
          <View style={styles.mark}>
            <Checkmark width={20} height={20} />
          </View>
        </View>
      )
    default:
      return null
  }
}

const styles = StyleSheet.create({
  box: {
    height: 50,
    justifyContent: 'center',
    paddingHorizontal: Spacing.Small12,
    borderRadius: 4,
    backgroundColor: Colors.white,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
  grey: { backgroundColor: Colors.gray1 },
  border: { borderWidth: 1, borderColor: Colors.gray2 },
  input: { flex: undefined, flexBasis: 48 },
  text: { ...typeScale.bodyMedium, color: Colors.gray4, flex: 1 },
  mark: { alignSelf: 'flex-start', marginTop: Spacing.Smallest8 },
})
