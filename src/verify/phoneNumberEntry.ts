import type { LocalizedCountry } from 'src/utils/Countries'
import { getPhoneNumberDetails } from 'src/utils/phoneNumbers'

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

/**
 * The entry after a change of the field's text. The field shows a valid number anew in international form, and
 * the beginning of a number can be a valid one: whoever types on at its end goes on with what they typed.
 */
export function changeText(entry: PhoneNumberEntry, text: string): PhoneNumberEntry {
  const { internationalPhoneNumber: shown, isValidNumber } = detailsOf(entry)
  let typed = text
  if (text.startsWith(shown)) typed = entry.typed + text.slice(shown.length)
  else if (isValidNumber && text === shown.slice(0, -1)) typed = entry.typed.replace(/\d\D*$/, '')
  const isAtEnd = text.startsWith(shown) || shown.startsWith(text)
  return { ...entry, typed, isCorrected: !isAtEnd && text.at(-1) === shown.at(-1) }
}
