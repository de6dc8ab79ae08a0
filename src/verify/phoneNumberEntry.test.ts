import examples from 'libphonenumber-js/examples.mobile.json'
import { type PhoneNumber, parsePhoneNumberFromString } from 'libphonenumber-js/max'
import { ValidatorKind, validateInput } from 'src/components/validateInput'
import { getCountryCodeFromRegionCode } from 'src/utils/callingCodes'
import { changeText, detailsOf, type PhoneNumberEntry } from 'src/verify/phoneNumberEntry'

/** One that a person in that country can have, as the rules have it. */
const numbers = Object.entries(examples).map(
  ([country, national]) =>
    parsePhoneNumberFromString(getCountryCodeFromRegionCode(country)! + national)!
)

const fieldOf = (alpha2: string): PhoneNumberEntry => ({
  typed: '',
  chosen: { alpha2, countryCallingCode: getCountryCodeFromRegionCode(alpha2)! },
})
const change = (entry: PhoneNumberEntry, text: string) =>
  changeText(entry, validateInput(text, { validator: ValidatorKind.Phone }))
const paste = (text: string, alpha2: string) => change(fieldOf(alpha2), text)
const type = (keys: string, alpha2: string) =>
  [...keys].reduce(
    (entry, key) => change(entry, detailsOf(entry).internationalPhoneNumber + key),
    fieldOf(alpha2)
  )

/** The numbers that a field takes for something else, with what it takes them for. */
const mistaken = (
  write: (number: PhoneNumber) => string,
  enter: typeof type,
  home: (number: PhoneNumber) => string = ({ country }) => country!
) =>
  numbers.flatMap((number) => {
    const { e164Number, countryCodeAlpha2 } = detailsOf(enter(write(number), home(number)))
    const isRight = e164Number === number.number && countryCodeAlpha2 === number.country
    return isRight ? [] : [`${write(number)} in ${home(number)}: ${e164Number}`]
  })

describe.each([
  ['typed', type],
  ['pasted', paste],
])('a number of each country, %s', (_how, enter) => {
  test.each(['US', 'DE', 'ID', 'XK', 'MG', 'AT', 'AR', 'BR', 'IN'])(
    'in international form, is that number wherever the user is: %s',
    (home) => {
      expect(
        mistaken(
          (number) => number.formatInternational(),
          enter,
          () => home
        )
      ).toEqual([])
      expect(
        mistaken(
          (number) => number.number,
          enter,
          () => home
        )
      ).toEqual([])
    }
  )

  test('is known with a zero that only calls within the country begin with', () => {
    const zero = (number: PhoneNumber) =>
      number.formatInternational().replace(/^\+\d+ ?/, (code) => `${code.trim()} (0) `)
    expect(mistaken(zero, enter)).toEqual([])
    expect(mistaken(zero, enter, () => 'US')).toEqual([])
  })

  test('is known in its own country in every form', () => {
    expect(mistaken((number) => number.formatInternational(), enter)).toEqual([])
    expect(mistaken((number) => number.formatNational(), enter)).toEqual([])
    expect(mistaken((number) => number.nationalNumber, enter)).toEqual([])
    // With the zero that only calls within the country begin with.
    expect(
      mistaken((number) => `+${number.countryCallingCode} ${number.formatNational()}`, enter)
    ).toEqual([])
  })
})

test.each(['US', 'DE', 'AR', 'IN'])('a plus may be written as 00 in %s', (home) => {
  expect(
    mistaken(
      ({ number }) => `00${number.slice(1)}`,
      paste,
      () => home
    )
  ).toEqual([])
})

// There the digits that lead abroad go on behind the zeros.
test.each(['BR', 'HK', 'ID', 'JP', 'TH'])('00 never leads to a stranger from %s', (home) => {
  const wrong = mistaken(
    ({ number }) => `00${number.slice(1)}`,
    paste,
    () => home
  )
  expect(wrong.filter((line) => !line.endsWith(': '))).toEqual([])
})

describe.each([
  ['typed', type],
  ['pasted', paste],
])('%s', (_how, enter) => {
  test.each([
    ['011 15-2345-6789', 'AR', '+5491123456789'],
    ['11 15 2345 6789', 'AR', '+5491123456789'],
    ['11 2345-6789', 'AR', '+5491123456789'],
    ['+54 11 15-2345-6789', 'US', '+5491123456789'],
    ['+52 1 55 1234 5678', 'US', '+525512345678'],
    ['044 55 1234 5678', 'MX', '+525512345678'],
    ['0 15 11 96123-4567', 'BR', '+5511961234567'],
    ['+55 (0) 11 96123-4567', 'US', '+5511961234567'],
    ['02 1234567', 'IT', '+39021234567'],
    ['+39 02 1234567', 'US', '+39021234567'],
    ['+39 (0)2 1234567', 'US', '+39021234567'],
    ['+39 (0)35 123 4567', 'IT', ''], // a landline, or else a mobile number of nine digits
    ['+43 664 123456 x12', 'AT', ''],
    ['+43 664 123456\u00b2', 'AT', ''], // with the mark of a footnote
    ['+49 +49 151 23456789', 'DE', ''],
    ['2nd: +298 21 12 34', 'DE', ''],
    ['+43 0664 123456', 'DE', '+43664123456'],
    ['011 49 151 23456789', 'US', '+4915123456789'],
    ['8 10 49 151 23456789', 'RU', '+4915123456789'],
    ['(+49) 151.234 56789', 'US', '+4915123456789'],
    ['\u202a+49 151 23456789\u202c', 'US', '+4915123456789'],
    ['tel:+49-151-23456789', 'US', '+4915123456789'],
    ['＋４９ １５１ ２３４５６７８９', 'US', '+4915123456789'],
    ['+39 ( 0 ) 347 123 4567', 'US', '+393471234567'],
    ['+1 506 234 5678', 'CA', '+15062345678'],
    ['49 1512 3456789', 'DE', '+4915123456789'],
    ['62812919771', 'ID', '+62812919771'],
    ['383 43 204 287', 'XK', '+38343204287'],
    ['393 123 4567', 'IT', '+393931234567'],
    ['151 2345678', 'US', ''],
  ])('%s in %s is %s', (text, home, expected) => {
    expect(detailsOf(enter(text, home)).e164Number).toBe(expected)
  })
})

test('the country follows a number in international form, and comes back when it goes', () => {
  const countryOf = (entry: PhoneNumberEntry) => detailsOf(entry).countryCodeAlpha2
  const german = type('+49', 'US')
  expect(countryOf(german)).toBe('DE')
  expect(countryOf(change(german, ''))).toBe('US')
  expect(countryOf(type('+1 4', 'CA'))).toBe('CA')
})

test('a digit that is taken back is as if it had never been typed', () => {
  const entry = type('011 15-2345-67', 'AR') // a valid number already, of another kind
  const { internationalPhoneNumber } = detailsOf(entry)
  expect(internationalPhoneNumber).toMatch(/^\+54 9/)
  const corrected = [...'890'].reduce(
    (latest, key) => change(latest, detailsOf(latest).internationalPhoneNumber + key),
    change(entry, internationalPhoneNumber.slice(0, -1))
  )
  expect(detailsOf(corrected).e164Number).toBe('+5491123456890')
})

test('a digit that is corrected in the middle stays where it is', () => {
  const wrong = mistaken(
    ({ number }) => number,
    (written, home) => {
      const entry = type(written, home)
      const text = detailsOf(entry).internationalPhoneNumber
      const start = text.indexOf(' ') + 1
      const [before, digit, after] = [text.slice(0, start), text[start]!, text.slice(start + 1)]
      const shortened = change(entry, before + after)
      // Browsers put the cursor at the end when the text becomes another one than was typed.
      const isKept = detailsOf(shortened).internationalPhoneNumber === before + after
      return change(shortened, isKept ? text : before + after + digit)
    }
  )
  expect(wrong).toEqual([])
})
