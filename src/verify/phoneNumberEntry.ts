import type { LocalizedCountry } from 'src/utils/Countries'
import { getPhoneNumberDetails } from 'src/utils/phoneNumbers'
import { typedSoFar } from 'src/utils/typedSoFar'

/** What somebody has done with a field for a phone number. All that it shows follows from this. */
export interface PhoneNumberEntry {
  typed: string
  /** For numbers in national form; one in international form names its own. */
  chosen?: Pick<LocalizedCountry, 'alpha2' | 'countryCallingCode'>
  /** Something before its end was changed last. The text stays as it is then, and the cursor with it. */
  isCorrected?: boolean
}

export function detailsOf({ typed, chosen, isCorrected }: PhoneNumberEntry) {
  const details = getPhoneNumberDetails(typed, chosen?.countryCallingCode ?? '', chosen?.alpha2)
  return isCorrected ? { ...details, internationalPhoneNumber: typed } : details
}

/** The entry after a change of the field's text. */
export function changeText(entry: PhoneNumberEntry, text: string): PhoneNumberEntry {
  const { internationalPhoneNumber: shown } = detailsOf(entry)
  const isAtEnd = text.startsWith(shown) || shown.startsWith(text)
  return {
    ...entry,
    typed: typedSoFar(entry.typed, shown, text),
    isCorrected: !isAtEnd && text.at(-1) === shown.at(-1),
  }
}
