import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import FormLabel from 'src/components/FormLabel'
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
  /** @param countryCallingCode such as "+1", under which a number in national form counts; empty without a country */
  onChange: (phoneNumber: string, countryCallingCode: string) => void
  onPressCountry?: () => void
  label?: string
  editable?: boolean
  style?: StyleProp<ViewStyle>
  countryFlagStyle?: StyleProp<ViewStyle>
}

const TAG = 'PhoneNumberInput/requestPhoneNumber'

async function requestPhoneNumber() {
  if (!simCard) {
    Logger.info(TAG, 'Not implemented in this platform')
    return null
  }
  try {
    const number = await simCard.requestNumberHint()
    return number ? parsePhoneNumber(number) : null
  } catch (error) {
    Logger.info(TAG, 'Could not request phone', error)
    return null
  }
}

export default function PhoneNumberInput({
  country,
  internationalPhoneNumber,
  onChange,
  onPressCountry,
  label,
  editable = true,
  style,
  countryFlagStyle,
}: Props) {
  const { t } = useTranslation()
  const field = useRef<TextInputHandle>(null)
  const mayOfferHint = useRef(!internationalPhoneNumber)

  useEffect(() => {
    if (country && editable) field.current?.focus()
  }, [country, editable])

  /** Offers the device's own numbers, once. Tells whether one was taken. */
  const requestPhoneNumberIfNecessary = async () => {
    if (!mayOfferHint.current) return false
    mayOfferHint.current = false
    const hint = await requestPhoneNumber()
    if (hint) onChange(hint.e164Number, `+${hint.countryCode}`)
    return !!hint
  }

  const pressFlag = async () => {
    if (!(await requestPhoneNumberIfNecessary())) onPressCountry?.()
  }

  return (
    <View style={[styles.field, style]}>
      {!!label && <FormLabel>{label}</FormLabel>}
      <View style={styles.row}>
        <Touchable
          onPress={pressFlag}
          disabled={!editable}
          accessibilityRole="button"
          accessibilityLabel={`${t('selectCountryCode')} ${country?.displayName ?? ''}`}
          borderRadius={8}
          style={[styles.country, countryFlagStyle]}
          testID="CountrySelectionButton"
        >
          <Text style={styles.flag} testID="countryCodeFlag">
            {country?.emoji ?? '🌐'}
          </Text>
          {editable && <DownArrowIcon />}
        </Touchable>
        <ValidatedTextInput
          InputComponent={FormTextInput}
          ref={field}
          validator={ValidatorKind.Phone}
          value={internationalPhoneNumber}
          placeholder={country?.countryPhonePlaceholder.national ?? ''}
          accessibilityLabel={label ?? t('phoneNumber')}
          onChangeText={(text) => onChange(text, country?.countryCallingCode ?? '')}
          onFocus={requestPhoneNumberIfNecessary}
          keyboardType="phone-pad"
          autoComplete="tel" // with its calling code
          textContentType="telephoneNumber"
          isRewritten
          showClearButton={false}
          editable={editable}
          style={styles.number}
          testID="PhoneNumberField"
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  field: { gap: Spacing.Smallest8 },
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
  number: { flexGrow: 1, flexBasis: textLength(130), maxWidth: '100%' },
})
