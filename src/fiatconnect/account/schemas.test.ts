/*
 * Puts the account forms through the calls the details screen makes: changeField to enter texts,
 * checkFields to judge them and buildAccountData to get the record. Tables cover which inputs
 * pass, what finished records hold and how remote overrides change a check. The mobile-money part
 * types key by key, feeding the shown value back in as an input would, and then tries example
 * numbers from many countries to find any that turn into a different number.
 */
import examples from 'libphonenumber-js/examples.mobile.json'
import { type PhoneNumber, parsePhoneNumberFromString } from 'libphonenumber-js/max'
import { buildAccountData, changeField, checkFields } from 'src/fiatconnect/account/form'
import { getSchema } from 'src/fiatconnect/account/schemas'
import type { FieldValues } from 'src/fiatconnect/account/types'
import type { SchemaFieldOverride } from 'src/fiatconnect/types'
import { initI18n } from 'src/i18n/translator'
import { getCountryCodeFromRegionCode } from 'src/utils/callingCodes'

// Forms translate their texts while being built, and the messages below are expected in English.
beforeAll(() => initI18n('en-US', false, '0'))

/**
 * Lower case and spaced, so the row that passes relies on the cleaning before the check.
 */
const IBAN = 'de89 3704 0044 0532 0130 00'
const UUID = '123e4567-E89B-12d3-a456-426614174000'
const schemaOf = (fiatAccountSchema: string, country = 'NG', ownCountryCode?: string) =>
  getSchema({ fiatAccountSchema, country, ownCountryCode })

/** What the fields hold once the texts were pasted into them. */
const pasteInto = (schema: ReturnType<typeof getSchema>, texts: FieldValues) =>
  Object.entries(texts).reduce<FieldValues>(
    (typed, [name, text]) => changeField(schema, typed, name, text),
    {}
  )

test.each([
  ['PIXAccount', null, 'Country not supported'],
  ['DuniaWallet', 'NG', 'Unsupported schema type'],
])('there is no form for %s in %s', (fiatAccountSchema, country, message) => {
  expect(() => getSchema({ fiatAccountSchema, country })).toThrow(message)
})

// The first key of each object is the field under test, and the others are its context. These
// texts skip changeField and go straight to checkFields. Eleven bare digits fail for keyType CPF,
// which wants its punctuation, but pass without a keyType, since any of the patterns may then
// match.
test.each([
  ['AccountNumber', { institutionName: ' ' }, false],
  ['AccountNumber', { accountNumber: '0123456789 ' }, true],
  ['AccountNumber', { accountNumber: '01234-56789' }, false],
  ['IBANNumber', { iban: IBAN }, true],
  ['IBANNumber', { iban: IBAN.replace('3704', '3705') }, false],
  ['IBANNumber', { iban: '' }, false],
  ['MobileMoney', { mobile: '2348031234567' }, true],
  ['MobileMoney', { mobile: '8031234567' }, true],
  ['MobileMoney', { mobile: '712345678' }, false],
  ['MobileMoney', { mobile: '+234 803 123 4567 / 8' }, false],
  ['MobileMoney', { mobile: '+234 (803) 123-4567' }, true],
  ['MobileMoney', { mobile: '00234 8031234567' }, true],
  ['MobileMoney', { mobile: '0803 123 4567' }, true],
  ['MobileMoney', { mobile: '+12345' }, false],
  ['MobileMoney', { mobile: '+1234567890123456' }, false],
  ['IFSCAccount', { ifsc: 'sbin0123456' }, true],
  ['IFSCAccount', { ifsc: 'sbin1123456' }, false],
  ['PIXAccount', { key: '123.456.789-09', keyType: 'CPF' }, true],
  ['PIXAccount', { key: '12345678909', keyType: 'CPF' }, false],
  ['PIXAccount', { key: '12345678909' }, true],
  ['PIXAccount', { key: '12345678909', keyType: 'PHONE' }, false],
  ['PIXAccount', { key: '+351 912 345 678', keyType: 'PHONE' }, false],
  ['PIXAccount', { key: UUID, keyType: 'RANDOM' }, true],
  ['PIXAccount', { key: UUID.replace('-12d3', '-12d'), keyType: 'RANDOM' }, false],
  ['PIXAccount', { key: 'ana.lima@mail.com.br', keyType: 'EMAIL' }, true],
  ['PIXAccount', { key: 'ana..lima@mail.com', keyType: 'EMAIL' }, false],
  ['PIXAccount', { key: 'ana@mail', keyType: 'EMAIL' }, false],
])('%s: the first of %j passes: %s', (schema, typed, isValid) => {
  const checked = checkFields(schemaOf(schema), typed)
  expect(checked.find(({ field }) => field.name === Object.keys(typed)[0])).toMatchObject({
    isValid,
  })
})

const bank = { institutionName: 'First Bank' }
const inBank = { country: 'NG', fiatAccountType: 'BankAccount' }

test.each<[string, Record<string, string>, object]>([
  ['AccountNumber', { ...bank, accountNumber: '123' }, { ...inBank, accountName: 'First Bank ()' }],
  ['IBANNumber', { ...bank, iban: IBAN }, { ...inBank, accountName: 'First Bank (...3000)' }],
  [
    'IFSCAccount',
    { ...bank, ifsc: 'sbin0123456', accountNumber: '12345' },
    { ifsc: 'SBIN0123456', ...inBank, accountName: 'First Bank (...45)' },
  ],
  [
    'MobileMoney',
    { operator: 'Northtel', mobile: '\u202a+234 (0) 803 123 4567' },
    {
      mobile: '+2348031234567',
      country: 'NG',
      fiatAccountType: 'MobileMoney',
      accountName: 'Northtel (...4567)',
      institutionName: 'Northtel',
    },
  ],
  ...['11961234567', '+55 11 96123-4567', '(011) 96123-4567'].map(
    (key): [string, Record<string, string>, object] => [
      'PIXAccount',
      { ...bank, keyType: 'PHONE', key },
      { key: '11961234567', fiatAccountType: 'BankAccount', accountName: 'First Bank (...4567)' },
    ]
  ),
  [
    'PIXAccount',
    { ...bank, keyType: 'EMAIL', key: 'al@mail.com' },
    { fiatAccountType: 'BankAccount', accountName: 'First Bank (a***@mail.com)' },
  ],
])('the provider gets a whole %s record, whose name hides the number', (schema, typed, added) => {
  const form = schemaOf(schema)
  expect(buildAccountData(form, pasteInto(form, typed))).toEqual({ ...typed, ...added })
})

test('the phone number of a PIX key shows as the provider gets it', () => {
  const schema = schemaOf('PIXAccount')
  const typed = pasteInto(schema, { keyType: 'PHONE', key: '+55 11 96123-4567' })
  // Index 2 is the key, after institutionName and keyType.
  expect(checkFields(schema, typed)[2]).toMatchObject({ value: '11961234567', sent: '11961234567' })
})

describe('a mobile-money number', () => {
  /** What the field shows after each key. */
  function type(keys: string, country: string, ownCountryCode?: string) {
    const schema = schemaOf('MobileMoney', country, ownCountryCode)
    // Index 1 is the mobile field, after operator.
    const shown = (typed: FieldValues) => checkFields(schema, typed)[1]!
    let typed: FieldValues = {}
    for (const key of keys) {
      const { value } = shown(typed)
      // Keys act on the shown value and not on the raw text, as they do in the real input; '<'
      // deletes the last character.
      typed = changeField(schema, typed, 'mobile', key === '<' ? value.slice(0, -1) : value + key)
    }
    const { value, isValid } = shown(typed)
    const { mobile } = buildAccountData(schema, typed)
    return { value, isValid, mobile }
  }

  // In the last row '<' takes away the 8 and the 9 follows in its place, so the result ends in 79.
  test.each([
    ['256772123456', 'KE', '+256772123456'],
    ['+256 772 123456', 'KE', '+256772123456'],
    ['0712 345 678', 'KE', '+254712345678'],
    ['254712345678', 'KE', '+254712345678'],
    ['77 123 45 67', 'SN', '+221771234567'],
    ['07 07 12 34 56', 'CI', '+2250707123456'],
    ['321 1234567', 'CO', '+573211234567'], // a landline in Belgium with a plus before it
    ['0712345678<9', 'KE', '+254712345679'],
  ])('typed as %s in %s is shown and sent as %s', (keys, country, mobile) => {
    expect(type(keys, country)).toEqual({ value: mobile, isValid: true, mobile })
  })

  // The third column is the calling code of the user's own number, offered besides that of the
  // country. Nothing is rewritten in these rows: the field keeps the keys as typed, and the record
  // gets an empty mobile.
  test.each<[string, string, string | undefined]>([
    ['0772 12345', 'KE', undefined],
    ['9607712345', 'PH', undefined], // one there, and another on the Maldives
    ['6732250490', 'CM', undefined], // with a digit too many, and a landline in Brunei
    ['119088685933', 'BR', undefined], // the same, and without its first digit a number in America
    // What leads abroad there begins with the zeros that stand for a plus elsewhere.
    ['001 65 8223 4567', 'TH', undefined],
    ['009 1 845 457 3399', 'NG', '+1'],
    ['25466802914', 'KE', '+254'], // a digit short, and a landline
  ])('typed as %s in %s stays as it is, and is refused', (keys, country, ownCountryCode) => {
    expect(type(keys, country, ownCountryCode)).toEqual({ value: keys, isValid: false, mobile: '' })
  })

  // The examples are national numbers by country, so the calling code goes in front before
  // parsing.
  const numbers = Object.entries(examples).map(
    ([country, national]) =>
      parsePhoneNumberFromString(getCountryCodeFromRegionCode(country)! + national)!
  )
  // With null, each number is typed in its own country; the first row types each one in all six
  // countries listed.
  test.each<[string, (number: PhoneNumber) => string, string[] | null]>([
    ['without its plus', ({ number }) => number.slice(1), ['KE', 'GH', 'PH', 'IN', 'CO', 'ID']],
    ['as its country writes it', (number) => number.formatNational(), null],
    ['without a zero', ({ nationalNumber }) => nationalNumber, null],
  ])('typed %s never becomes somebody else’s', (_, write, homes) => {
    const wrong = numbers.flatMap((number) =>
      (homes ?? [number.country!]).flatMap((home) => {
        // A refused number has an empty mobile and counts as fine; what fails is a different
        // number. Collecting the failures lets one run report them all.
        const { mobile } = type(write(number), home)
        return !mobile || mobile === number.number ? [] : [`${write(number)} in ${home}: ${mobile}`]
      })
    )
    expect(wrong).toEqual([])
  })
})

const DIGITS_ONLY = 'Account number must contain only digits'
const tenDigits = {
  regex: '^[0-9]{10}$',
  errorString: 'errorMessageDigitLength',
  errorParams: { length: 10 },
}

// The override for KE leaves the form for NG alone. A remote pattern replaces the built-in check
// and gets no anchors added, so 'a1234567890b' passes. An unknown errorString falls back to the
// built-in message, and a pattern that doesn't compile leaves both the built-in check and its
// message in force.
test.each<[string, SchemaFieldOverride, string, string | undefined]>([
  ['NG', tenDigits, '123456789', 'Account number must be 10 digits'],
  ['KE', tenDigits, '123456789', undefined],
  ['NG', { regex: '[0-9]{10}' }, 'a1234567890b', undefined],
  ['NG', { regex: '[0-9]{10}' }, '1', DIGITS_ONLY],
  ['NG', { errorString: 'noSuchText' }, 'a', DIGITS_ONLY],
  ['NG', { ...tenDigits, regex: '[0-9' }, '1', undefined],
  ['NG', { ...tenDigits, regex: '[0-9' }, 'a', DIGITS_ONLY],
])('in Nigeria, the override for %s of %j meets %s', (where, override, accountNumber, message) => {
  const schema = getSchema({
    fiatAccountSchema: 'AccountNumber',
    country: 'NG',
    schemaCountryOverrides: { [where]: { AccountNumber: { accountNumber: override } } },
  })
  // Index 1 is accountNumber, after institutionName.
  const { isValid, errorMessage } = checkFields(schema, { accountNumber })[1]!
  expect([isValid, errorMessage]).toEqual([!message, message])
})
