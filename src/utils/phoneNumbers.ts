import {
  type CountryCode,
  type Examples,
  getExampleNumber as exampleOf,
  type PhoneNumber,
  parsePhoneNumberFromString,
} from 'libphonenumber-js/core'
import rules from 'libphonenumber-js/metadata.max.json'
import {
  getCountryCodeFromRegionCode,
  getRegionCodeFromCountryCode,
  regionOfE164Number,
} from 'src/utils/callingCodes'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { plainDigits } from 'src/utils/latinDigits'

export interface ParsedPhoneNumber {
  e164Number: string
  /** As people of that country write it. */
  displayNumber: string
  displayNumberInternational: string
  /** The calling code, such as 54. */
  countryCode: number
  /** Two capital letters. */
  regionCode: string
}

// The rules of all countries are large. Code of the start does with callingCodes.ts, or uses import().

const parse = (phoneNumber: string, region?: string | null) =>
  parsePhoneNumberFromString(
    phoneNumber,
    { defaultCountry: (region ?? undefined) as CountryCode | undefined },
    rules
  )

/** Gives null where the library throws, as it does on countries that it doesn't know. */
function attempt<T>(operation: string, read: () => T | null | undefined): T | null {
  try {
    return read() ?? null
  } catch (error) {
    // Only the error's name: its text may hold the number.
    const { name } = ensureError(error)
    Logger.debug(`phoneNumbers/${operation}/Failed to parse phone number, error: ${name}`)
    return null
  }
}

/** @param countryCode the calling code of numbers that are written without one, such as "+54". */
export const parsePhoneNumber = (
  phoneNumber: string,
  countryCode?: string | null
): ParsedPhoneNumber | null =>
  attempt('parsePhoneNumber', () => {
    if (phoneNumber.length < 4) return null
    const region = countryCode ? getRegionCodeFromCountryCode(countryCode) : null
    const typed = parseWritten(phoneNumber, region)
    // Behind an extension is one of many people, and whoever answers the main line may be another.
    if (typed?.ext) return null
    const parsed = typed && asDialledToday(typed)
    if (!parsed?.isValid()) return null
    return {
      e164Number: parsed.number,
      displayNumber: displayForm(parsed),
      displayNumberInternational: parsed.formatInternational(),
      countryCode: Number(parsed.countryCallingCode),
      regionCode: parsed.country ?? '',
    }
  })

/**
 * The number that somebody has typed or pasted. A letter or another sign that numbers don't have may part it from
 * something else: then it is none.
 */
export function readTypedNumber(
  text: string,
  countryCode?: string | null
): ParsedPhoneNumber | null {
  const number = plainDigits(text).replace(/^\s*tel:/i, '')
  return /^[\d\s()+./\u2010-\u2015\u2212-]*$/.test(number)
    ? parsePhoneNumber(number, countryCode)
    : null
}

/**
 * The number that was typed with its plus, or the mobile number that the digits are for everybody who could have typed
 * them: those who dial in one of the given countries, and those who left out the plus.
 *
 * @param countryCodes the first is where the number is used; only there it is known what leads abroad
 */
export function readMobileNumber(text: string, countryCodes: (string | null)[]): string | null {
  const typed = plainDigits(text)
  if (/^\D*(\+|00)/.test(typed)) {
    return readTypedNumber(typed, countryCodes[0])?.e164Number ?? null
  }
  const withPlus = `+${typed.replace(/\D/g, '')}`
  const isWhole = readTypedNumber(`+${typed}`)?.e164Number === withPlus
  const inCountries = countryCodes.map((code) => readTypedNumber(typed, code)?.e164Number)
  const numbers = new Set([...inCountries, isWhole ? withPlus : undefined])
  const [mobile, another] = [...numbers].filter((number = '') =>
    parse(number)?.getType()?.includes('MOBILE')
  )
  return (!another && mobile) || null
}

/** A zero in brackets is dialled within the country alone. In Italy only landlines have one abroad, too. */
function parseWritten(phoneNumber: string, region: string | null): PhoneNumber | undefined {
  const asItStands = parseDialled(phoneNumber, region)
  const shortened = phoneNumber.replace(/\(\s*0\s*\)/, '')
  const short = shortened === phoneNumber ? undefined : parseDialled(shortened, region)
  if (!short?.isValid()) return asItStands
  if (!asItStands?.isValid() || !isMobile(short)) return short
  // (0)35 123 4567 of Bergamo could be a mobile number of nine digits.
  return asItStands.getType() === 'FIXED_LINE' && short.nationalNumber.length < 10
    ? undefined
    : short
}

const isMobile = (number?: PhoneNumber) => number?.getType() === 'MOBILE'

/**
 * People write "00" for the plus also where other digits lead abroad. Some of those begin with the same zeros,
 * so that "001 65…" is a number in America or one in Singapore: then it is none.
 */
function parseDialled(phoneNumber: string, region: string | null): PhoneNumber | undefined {
  const dialled = parse(phoneNumber, region)
  const [, abroad] = /^\D*00(.+)/.exec(phoneNumber) ?? []
  if (!abroad) return withPlusLeftOut(phoneNumber, dialled)
  const international = parse(`+${abroad}`)
  if (!international?.isValid()) return dialled
  const isClear = !dialled?.isValid() || dialled.number === international.number
  return isClear ? international : undefined
}

/** "49 151…" would be a landline in Germany too. */
function withPlusLeftOut(phoneNumber: string, dialled?: PhoneNumber): PhoneNumber | undefined {
  const digits = phoneNumber.replace(/^\D*/, '')
  const code = dialled?.countryCallingCode
  if (!code || !digits.startsWith(code) || phoneNumber.includes('+')) return dialled
  const international = parse(`+${digits}`)
  return isMobile(international) && !isMobile(dialled) ? international : dialled
}

/** Mobile numbers are still written with what had to be dialled before them, or without what has to be. */
function asDialledToday(typed: PhoneNumber): PhoneNumber | undefined {
  switch (typed.countryCallingCode) {
    case '54':
      return argentineMobile(typed)
    case '52':
      return parse(typed.nationalNumber.replace(/^(01|04[45]|1)(?=\d{10}$)/, ''), 'MX')
    default:
      return typed
  }
}

/** In Argentina only mobile numbers count, and people leave out the 9 that marks them. */
function argentineMobile(typed: PhoneNumber): PhoneNumber | undefined {
  if (isMobile(typed)) return typed
  const national = typed.formatNational().replace(/^0/, '')
  const mobile = national.startsWith('9') ? undefined : parse(`9${national}`, 'AR')
  return isMobile(mobile) ? mobile : undefined
}

function displayForm(phoneNumber: PhoneNumber): string {
  switch (phoneNumber.countryCallingCode) {
    case '54':
      return phoneNumber.formatInternational().replace(/^\+54\s?/, '')
    case '231':
      return phoneNumber.formatNational().replace(/^0/, '')
    default:
      return phoneNumber.formatNational()
  }
}

/** The calling code of a number in international form. */
export const getCountryCode = (e164PhoneNumber: string): number | null =>
  attempt('getCountryCode', () => Number(parse(e164PhoneNumber)?.countryCallingCode) || null)

/** The two-letter country of a number in international form. */
export const getRegionCode = (e164PhoneNumber: string): string | null =>
  attempt('getRegionCode', () => parse(e164PhoneNumber)?.country)

/** Whether the text is a valid number written exactly as "+", country code and digits. */
export function isE164NumberStrict(phoneNumber: string): boolean {
  const parsed = parse(phoneNumber)
  return parsed?.isValid() === true && parsed.number === phoneNumber
}

/** For texts that leave the device. */
export const anonymizedPhone = (phoneNumber: string) => `${phoneNumber.slice(0, -4)}XXXX`

/** The number in groups, or the text as it is when it is no number. */
export const getDisplayNumberInternational = (e164PhoneNumber: string): string =>
  parsePhoneNumber(e164PhoneNumber)?.displayNumberInternational ?? e164PhoneNumber

/** What numbers look like under a calling code; by default in national form with zeros for digits. */
export function getExampleNumber(
  countryCode: string,
  replaceDigits = true,
  isInternational = false
): string | undefined {
  const examples = require('libphonenumber-js/examples.mobile.json') as Examples
  const region = getRegionCodeFromCountryCode(countryCode) as CountryCode | null
  const example = region && exampleOf(region, examples, rules)
  if (!example) return undefined
  const text = isInternational ? example.formatInternational() : example.formatNational()
  return replaceDigits
    ? text.replace(/^(\+\d+ )|\d/g, (_, callingCode) => callingCode ?? '0')
    : text
}

/** What a field for a phone number holds. */
export interface PhoneNumberDetails {
  /** The text as typed, until it is a valid number. */
  internationalPhoneNumber: string
  /** Empty while the number isn't valid. */
  e164Number: string
  isValidNumber: boolean
  countryCodeAlpha2?: string
}

/** @param countryCodeAlpha2 the country of numbers in national form, whose calling code comes before it. */
export function getPhoneNumberDetails(
  phoneNumber: string,
  countryCallingCode: string,
  countryCodeAlpha2?: string
): PhoneNumberDetails {
  const parsed = readTypedNumber(phoneNumber, countryCallingCode)
  const begun = phoneNumber.startsWith('+')
    ? regionOfE164Number(phoneNumber.replace(/[^+\d]/g, ''))
    : null
  const isElsewhere = begun && getCountryCodeFromRegionCode(begun) !== countryCallingCode
  return {
    internationalPhoneNumber: parsed?.displayNumberInternational ?? phoneNumber,
    e164Number: parsed?.e164Number ?? '',
    isValidNumber: !!parsed,
    countryCodeAlpha2: parsed?.regionCode || (isElsewhere ? begun : countryCodeAlpha2),
  }
}
