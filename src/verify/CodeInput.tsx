import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Card from 'src/components/Card'
import Text from 'src/components/Text'
import CTextInput from 'src/components/TextInput'
import AttentionIcon from 'src/icons/Attention'
import Checkmark from 'src/icons/Checkmark'
import { largestTextScale } from 'src/platform/largestTextScale'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

export enum CodeInputStatus {
  Inputting = 'Inputting',
  Processing = 'Processing',
  Error = 'Error',
  Accepted = 'Accepted',
}

interface Props {
  status: CodeInputStatus
  inputValue: string
  inputPlaceholder: string
  onInputChange: (text: string) => void
  autoFocus?: boolean
  style?: StyleProp<ViewStyle>
  testID: string
}

const colors = {
  [CodeInputStatus.Inputting]: Colors.black,
  [CodeInputStatus.Processing]: Colors.gray3,
  [CodeInputStatus.Error]: Colors.error,
  [CodeInputStatus.Accepted]: Colors.successDark,
}

export default function CodeInput({
  status,
  inputValue,
  inputPlaceholder,
  onInputChange,
  autoFocus,
  style,
  testID,
}: Props) {
  const { t } = useTranslation()
  const color = colors[status]
  const isEditable = status === CodeInputStatus.Inputting || status === CodeInputStatus.Error
  return (
    <Card rounded shadow={null} style={[styles.card, style]}>
      <View style={styles.side} />
      <View style={styles.middle}>
        {isEditable ? (
          <CTextInput
            value={inputValue}
            placeholder={inputPlaceholder}
            placeholderTextColor={Colors.gray3}
            accessibilityLabel={t('phoneVerificationInput.title')}
            onChangeText={onInputChange}
            textContentType="oneTimeCode"
            autoComplete="one-time-code"
            keyboardType="number-pad"
            autoCorrect={false}
            autoCapitalize="none"
            showClearButton={false}
            autoFocus={autoFocus}
            maxFontSizeMultiplier={largestTextScale(styles.code)}
            inputStyle={[styles.code, { color }]}
            testID={testID}
          />
        ) : (
          <Text style={[styles.code, { color }]} numberOfLines={1}>
            {inputValue || ' '}
          </Text>
        )}
      </View>
      <View style={styles.side}>
        {status === CodeInputStatus.Processing && <ActivityIndicator />}
        {status === CodeInputStatus.Accepted && (
          <Checkmark color={color} testID={`${testID}/CheckIcon`} />
        )}
        {status === CodeInputStatus.Error && (
          <AttentionIcon size={20} color={color} testId={`${testID}/ErrorIcon`} />
        )}
      </View>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 72,
    paddingVertical: 0,
    paddingHorizontal: Spacing.Regular16,
    backgroundColor: Colors.gray1,
    borderColor: Colors.gray2,
    borderWidth: 1,
  },
  side: { width: 32, alignItems: 'center' },
  middle: { flex: 1 },
  code: { ...typeScale.titleMedium, textAlign: 'center' },
})
