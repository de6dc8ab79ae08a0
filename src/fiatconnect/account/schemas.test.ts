import { buildAccountData, checkFields } from 'src/fiatconnect/account/form'
import { getSchema } from 'src/fiatconnect/account/schemas'
import type { SchemaFieldOverride } from 'src/fiatconnect/types'
import { initI18n } from 'src/i18n/translator'

beforeAll(() => initI18n('en-US', false, '0'))

const IBAN = 'de89 3704 0044 0532 0130 00'
const UUID = '123e4567-E89B-12d3-a456-426614174000'
const schemaOf = (fiatAccountSchema: string) => getSchema({ fiatAccountSchema, country: 'NG' })

test.each([
  ['PIXAccount', null, 'Country not supported'],
  ['DuniaWallet', 'NG', 'Unsupported schema type'],
])('there is no form for %s in %s', (fiatAccountSchema, country, message) => {
  expect(() => getSchema({ fiatAccountSchema, country })).toThrow(message)
})

test.each([
  ['AccountNumber', { institutionName: ' ' }, false],
  ['AccountNumber', { accountNumber: '0123456789 ' }, true],
  ['AccountNumber', { accountNumber: '01234-56789' }, false],
  ['IBANNumber', { iban: IBAN }, true],
  ['IBANNumber', { iban: IBAN.replace('3704', '3705') }, false],
  ['IBANNumber', { iban: '' }, false],
  ['MobileMoney', { mobile: '2348031234567' }, true],
  ['MobileMoney', { mobile: '8031234567' }, false],
  ['MobileMoney', { mobile: '712345678' }, false],
  ['MobileMoney', { mobile: '+234 803 123 4567 / 8' }, false],
  ['MobileMoney', { mobile: '+234 (803) 123-4567' }, true],
  ['MobileMoney', { mobile: '00234 8031234567' }, true],
  ['MobileMoney', { mobile: '0803 123 4567' }, false],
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
  expect(buildAccountData(schemaOf(schema), typed)).toEqual({ ...typed, ...added })
})

const DIGITS_ONLY = 'Account number must contain only digits'
const tenDigits = {
  regex: '^[0-9]{10}$',
  errorString: 'errorMessageDigitLength',
  errorParams: { length: 10 },
}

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
  const { isValid, errorMessage } = checkFields(schema, { accountNumber })[1]!
  expect([isValid, errorMessage]).toEqual([!message, message])
})
