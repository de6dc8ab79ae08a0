import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet } from 'react-native'
import CTextInput from 'src/components/TextInput'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  input: string
  onChangeText: (text: string) => void
}

export default function SendSelectRecipientSearchInput({ input, onChangeText }: Props) {
  const { t } = useTranslation()
  return (
    <CTextInput
      value={input}
      onChangeText={onChangeText}
      placeholder={t('sendSelectRecipient.searchText')}
      placeholderTextColor={Colors.gray3}
      accessibilityLabel={t('sendSelectRecipient.searchText')}
      allowFontScaling={Platform.OS === 'ios'}
      autoCapitalize="none"
      autoCorrect={false}
      style={styles.field}
      inputStyle={typeScale.bodySmall}
      testID="SendSelectRecipientSearchInput"
    />
  )
}

const styles = StyleSheet.create({
  field: {
    flex: 1,
    borderWidth: 1,
    borderColor: Colors.gray2,
    borderRadius: 100,
    paddingHorizontal: Spacing.Regular16,
  },
})
