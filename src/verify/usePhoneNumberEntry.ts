import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { defaultCountryCodeSelector, e164NumberSelector } from 'src/account/selectors'
import { provenNumberSelector } from 'src/keylessBackup/selectors'
import { navigate, navigateBack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { deviceCountry } from 'src/platform/deviceLocales'
import { useSelector } from 'src/store/hooks'
import { Countries } from 'src/utils/Countries'
import { getPhoneNumberDetails } from 'src/utils/phoneNumbers'

/** The user's own number as they type it and choose its country. `inputProps` are for `PhoneNumberInput`. */
export function usePhoneNumberEntry(firstCountryCodeAlpha2?: string) {
  const { i18n } = useTranslation()
  const linkedNumber = useSelector(e164NumberSelector)
  const provenNumber = useSelector(provenNumberSelector)
  const defaultCountryCode = useSelector(defaultCountryCodeSelector)
  const [countries] = useState(() => new Countries(i18n.language))
  const [details, setDetails] = useState(() =>
    getPhoneNumberDetails(
      linkedNumber ?? provenNumber ?? '',
      defaultCountryCode ?? '',
      firstCountryCodeAlpha2 ?? deviceCountry() ?? ''
    )
  )
  const alpha2 = details.countryCodeAlpha2 ?? ''
  const country = countries.getCountryByCodeAlpha2(alpha2)

  const onSelectCountry = (chosen: string) => {
    navigateBack()
    if (chosen === alpha2) return
    // A valid number carries its calling code, which would bring the old country back.
    const digits = details.internationalPhoneNumber.replace(/^\+\d+ /, '')
    const callingCode = countries.getCountryByCodeAlpha2(chosen)?.countryCallingCode ?? ''
    setDetails(getPhoneNumberDetails(digits, callingCode, chosen))
  }

  const inputProps = {
    country,
    internationalPhoneNumber: details.internationalPhoneNumber,
    onChange: (text: string, callingCode: string) =>
      setDetails(getPhoneNumberDetails(text, callingCode, alpha2)),
    onPressCountry: () =>
      navigate(Screens.SelectCountry, {
        countries,
        selectedCountryCodeAlpha2: alpha2,
        onSelectCountry,
      }),
  }
  return { details, country, inputProps }
}
