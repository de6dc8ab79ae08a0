import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import FormTextInput from 'src/components/FormTextInput'
import Text from 'src/components/Text'
import type { TextInputHandle } from 'src/components/TextInput'
import Touchable from 'src/components/Touchable'
import ValidatedTextInput from 'src/components/ValidatedTextInput'
import { ValidatorKind } from 'src/components/validateInput'
import DownArrowIcon from 'src/icons/DownArrowIcon'
import { simCard } from 'src/platform/simCard'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { LocalizedCountry } from 'src/utils/Countries'
import { Logger } from 'src/utils/Logger'
import { parsePhoneNumber } from 'src/utils/phoneNumbers'

interface Props {
  country?: LocalizedCountry
  internationalPhoneNumber: string
  onChange: (phoneNumber: string) => void
  onPressCountry: () => void
}

async function requestPhoneNumber() {
  try {
    const number = await simCard?.requestNumberHint()
    return number ? parsePhoneNumber(number) : null
  } catch (error) {
    Logger.info('PhoneNumberInput/requestPhoneNumber', 'Could not request phone', error)
    return null
  }
}

export default function PhoneNumberInput({
  country,
  internationalPhoneNumber,
  onChange,
  onPressCountry,
}: Props) {
  const { t } = useTranslation()
  const field = useRef<TextInputHandle>(null)
  const mayOfferHint = useRef(!internationalPhoneNumber)

  useEffect(() => {
    if (country) field.current?.focus()
  }, [country])

  /** Offers the device's own numbers, once. Tells whether one was taken. */
  const requestPhoneNumberIfNecessary = async () => {
    if (!mayOfferHint.current) return false
    mayOfferHint.current = false
    const hint = await requestPhoneNumber()
    if (hint) onChange(hint.e164Number)
    return !!hint
  }

  const pressFlag = async () => {
    if (!(await requestPhoneNumberIfNecessary())) onPressCountry()
  }

  return (
    <View style={styles.row}>
      <Touchable
        onPress={pressFlag}
        accessibilityRole="button"
        accessibilityLabel={`${t('selectCountryCode')} ${country?.displayName ?? ''}`}
        borderRadius={8}
        style={styles.country}
        testID="CountrySelectionButton"
      >
        <Text style={styles.flag} testID="countryCodeFlag">
          {country?.emoji ?? '🌐'}
        </Text>
        <DownArrowIcon />
      </Touchable>
      <ValidatedTextInput
        InputComponent={FormTextInput}
        ref={field}
        validator={ValidatorKind.Phone}
        value={internationalPhoneNumber}
        placeholder={country?.countryPhonePlaceholder.national ?? ''}
        accessibilityLabel={t('phoneNumber')}
        onChangeText={onChange}
        onFocus={requestPhoneNumberIfNecessary}
        keyboardType="phone-pad"
        autoComplete="tel" // with its calling code
        textContentType="telephoneNumber"
        isRewritten
        showClearButton={false}
        style={styles.field}
        testID="PhoneNumberField"
      />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.Small12 },
  country: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Tiny4,
    minWidth: 76,
    minHeight: 48,
    borderRadius: 8,
    backgroundColor: Colors.gray1,
  },
  flag: typeScale.titleSmall,
  // In large letters a number needs a line of its own.
  field: { flexGrow: 1, flexBasis: textLength(130), maxWidth: '100%' },
})
