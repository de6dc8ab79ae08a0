// The forms in which providers want an account described.

import type { ParseKeys } from 'i18next'
import { isValidIBAN } from 'ibantools'
import { getObfuscatedAccountNumber, getObfuscatedEmail } from 'src/fiatconnect/account/obfuscation'
import type {
  ComputedParam,
  FiatAccountFormSchema,
  FieldValues,
  FormFieldParam,
  Param,
} from 'src/fiatconnect/account/types'
import {
  FiatAccountSchema,
  FiatAccountType,
  PIXKeyType,
  type SchemaCountryOverrides,
  type SchemaFieldOverride,
} from 'src/fiatconnect/types'
import { translator } from 'src/i18n/translator'
import { getCountryCodeFromRegionCode } from 'src/utils/callingCodes'
import { Logger } from 'src/utils/Logger'
import { readMobileNumber, readTypedNumber } from 'src/utils/phoneNumbers'

const TAG = 'fiatconnect/schemas'

/**
 * Tested against the text after reading and trimming, so PHONE sees the bare eleven digits and not
 * what was typed. None has the g flag, with which test would remember its position between calls.
 */
const PIX_KEY_PATTERNS: Record<string, RegExp> = {
  [PIXKeyType.CPF]: /^(\d{3}\.){2}\d{3}-\d{2}$/,
  [PIXKeyType.EMAIL]:
    /^([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,})$/i,
  [PIXKeyType.PHONE]: /^\d{11}$/,
  [PIXKeyType.RANDOM]: /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i,
}

/**
 * Gets the text as it would be sent and, beside it, the formatted texts of all fields.
 */
type Check = (value: string, all: FieldValues) => boolean
type Overrides = Partial<Record<string, SchemaFieldOverride>>

const matches = (pattern: RegExp) => (value: string) => pattern.test(value)
const isFilled: Check = (value) => value.length > 0

/**
 * Without an errorMessage a failing field still counts as invalid and blocks submitting, but has
 * nothing to show; institutionName, operator and keyType work that way.
 */
const validator =
  (passes: Check, errorMessage?: string): FormFieldParam['validate'] =>
  (value, all) =>
    passes(value, all) ? { isValid: true } : { isValid: false, errorMessage }

/** The check and the message that remote configuration has for a country, where it has them. */
function overridable(
  group: 'accountNumber' | 'ibanNumber',
  builtIn: { passes: Check; errorMessage: string },
  override?: SchemaFieldOverride
) {
  let { passes, errorMessage } = builtIn
  try {
    // Replaces the built-in check instead of adding to it, and matches anywhere in the text unless
    // the pattern brings its own ^ and $.
    if (override?.regex) passes = matches(new RegExp(override.regex))
    if (override?.errorString) {
      const key = `fiatAccountSchema.${group}.${override.errorString}` as ParseKeys
      // The built-in message serves as the default when there is no text under the remote key.
      errorMessage = translator.t(key, { ...override.errorParams, defaultValue: errorMessage })
    }
  } catch (error) {
    // The pattern is compiled before the message is looked up, so a bad one leaves both built-ins
    // in place and the form can still be used.
    Logger.warn(TAG, `The remote pattern for ${group} doesn't compile`, error)
  }
  return validator(passes, errorMessage)
}

const texts = (
  group: 'accountNumber' | 'ibanNumber' | 'ifsc' | `mobileMoney.${'operator' | 'mobile'}`
) => ({
  label: translator.t(`fiatAccountSchema.${group}.label`),
  placeholderText: translator.t(`fiatAccountSchema.${group}.placeholderText`),
})

export const INSTITUTION_NAME_FIELD: FormFieldParam = {
  name: 'institutionName',
  // In the language of the moment.
  get label() {
    // This object is made once, when the module loads; a plain property would fix the text at that
    // moment, whatever language is set later.
    return translator.t('fiatAccountSchema.institutionName.label')
  },
  get placeholderText() {
    return translator.t('fiatAccountSchema.institutionName.placeholderText')
  },
  keyboardType: 'default',
  validate: validator(isFilled),
}

const accountNumberField = (override?: SchemaFieldOverride): FormFieldParam => ({
  name: 'accountNumber',
  ...texts('accountNumber'),
  keyboardType: 'number-pad',
  validate: overridable(
    'accountNumber',
    {
      passes: matches(/^\d+$/),
      errorMessage: translator.t('fiatAccountSchema.accountNumber.errorMessageDigit'),
    },
    override
  ),
})

const bankAccount = { name: 'fiatAccountType', value: FiatAccountType.BankAccount }

const namedAfter = (institution: string, hint: (data: FieldValues) => string): ComputedParam => ({
  name: 'accountName',
  // Runs on the record under construction, so the institution and the number must be in it
  // already. An IBAN ending in 3000 gives 'First Bank (...3000)', and the account number '123'
  // gives 'First Bank ()'.
  computeValue: (data) => `${data[institution]} (${hint(data)})`,
})
const endOf = (field: string) => (data: FieldValues) =>
  getObfuscatedAccountNumber(data[field] ?? '')

const getAccountNumberSchema = (country: string, overrides?: Overrides): Param[] => [
  INSTITUTION_NAME_FIELD,
  accountNumberField(overrides?.accountNumber),
  { name: 'country', value: country },
  bankAccount,
  namedAfter('institutionName', endOf('accountNumber')),
]

function getIbanNumberSchema(country: string, overrides?: Overrides): Param[] {
  // Serves the check and the account name; the iban entry in the record keeps its inner spaces and
  // its case.
  const cleaned = (iban = '') => iban.replace(/\s/g, '').toUpperCase()
  const validate = overridable(
    'ibanNumber',
    {
      // Wrapped so that the IBAN alone is passed on: a Check is also called with the texts of all
      // fields, and isValidIBAN would take a second argument for its options.
      passes: (iban) => isValidIBAN(iban),
      errorMessage: translator.t('fiatAccountSchema.ibanNumber.errorMessage'),
    },
    overrides?.iban
  )
  return [
    INSTITUTION_NAME_FIELD,
    {
      name: 'iban',
      ...texts('ibanNumber'),
      keyboardType: 'default',
      validate: (value, all) => validate(cleaned(value), all),
    },
    { name: 'country', value: country },
    bankAccount,
    namedAfter('institutionName', ({ iban }) => getObfuscatedAccountNumber(cleaned(iban))),
  ]
}

/**
 * The unused parameter keeps the place of the overrides in the builders' common signature; remote
 * patterns have no effect on this form. The number's check wants a plus and 6 to 15 digits without
 * a leading zero, so '+12345' is one digit short.
 */
const getMobileMoneySchema = (
  country: string,
  _?: Overrides,
  ownCountryCode: string | null = null
): Param[] => [
  {
    name: 'operator',
    ...texts('mobileMoney.operator'),
    keyboardType: 'default',
    validate: validator(isFilled),
  },
  {
    name: 'mobile',
    ...texts('mobileMoney.mobile'),
    keyboardType: 'phone-pad',
    // Two calling codes are offered: that of the country the user is in, and that of their own
    // number, which may be null.
    read: (typed) =>
      readMobileNumber(typed, [getCountryCodeFromRegionCode(country), ownCountryCode]),
    validate: validator(
      matches(/^\+[1-9]\d{5,14}$/),
      translator.t('fiatAccountSchema.mobileMoney.mobile.errorMessage')
    ),
    infoDialog: {
      title: translator.t('fiatAccountSchema.mobileMoney.mobileDialog.title'),
      body: translator.t('fiatAccountSchema.mobileMoney.mobileDialog.body'),
      actionText: translator.t('fiatAccountSchema.mobileMoney.mobileDialog.dismiss'),
    },
  },
  { name: 'country', value: country },
  { name: 'fiatAccountType', value: FiatAccountType.MobileMoney },
  namedAfter('operator', endOf('mobile')),
  { name: 'institutionName', computeValue: ({ operator = '' }) => operator },
]

const getIfscAccountSchema = (country: string): Param[] => [
  INSTITUTION_NAME_FIELD,
  {
    name: 'ifsc',
    ...texts('ifsc'),
    keyboardType: 'default',
    // Runs before the check, whose pattern knows capitals only: 'sbin0123456' is shown, checked
    // and sent as 'SBIN0123456'.
    format: (value) => value.toUpperCase(),
    validate: validator(
      matches(/^[A-Z]{4}0[A-Z\d]{6}$/),
      translator.t('fiatAccountSchema.ifsc.errorMessage')
    ),
  },
  accountNumberField(),
  { name: 'country', value: country },
  bankAccount,
  namedAfter('institutionName', endOf('accountNumber')),
]

/** Area and number, which is how the keys are written that people have of their phones. */
function readPixKey(key: string, { keyType }: FieldValues) {
  if (keyType !== PIXKeyType.PHONE) return key
  const number = readTypedNumber(key, '+55')
  // '+55 11 96123-4567' has the E.164 form '+5511961234567', and slicing off three characters
  // leaves '11961234567'. A number of another country gives null, which empties what is sent and
  // so fails the check.
  return number?.countryCode === 55 ? number.e164Number.slice('+55'.length) : null
}

/**
 * With ?? a false from the chosen type's pattern stands; with || a key of another type would pass.
 * The patterns are tried in turn just when keyType has none of its own.
 */
const isPixKey: Check = (key, { keyType = '' }) =>
  PIX_KEY_PATTERNS[keyType]?.test(key) ??
  Object.values(PIX_KEY_PATTERNS).some((pattern) => pattern.test(key))

const getPixAccountSchema = (): Param[] => [
  INSTITUTION_NAME_FIELD,
  {
    name: 'keyType',
    label: translator.t('fiatAccountSchema.pix.keyType.label'),
    labels: {
      [PIXKeyType.EMAIL]: translator.t('keylessBackupIntro.emailAddress'),
      [PIXKeyType.PHONE]: translator.t('phoneNumber'),
      [PIXKeyType.RANDOM]: translator.t('fiatAccountSchema.pix.keyType.random'),
    },
    placeholderText: '',
    keyboardType: 'default',
    validate: validator(isFilled),
  },
  {
    name: 'key',
    placeholderText: translator.t('fiatAccountSchema.pix.key.placeholderText'),
    keyboardType: 'default',
    isVisible: ({ keyType }) => !!keyType,
    read: readPixKey,
    validate: validator(isPixKey, translator.t('fiatAccountSchema.pix.key.errorMessage')),
  },
  bankAccount,
  namedAfter('institutionName', ({ keyType, key = '' }) =>
    keyType === PIXKeyType.EMAIL ? getObfuscatedEmail(key) : getObfuscatedAccountNumber(key)
  ),
]

/**
 * Builders that take fewer arguments fit this type too, so getSchema can call them all alike. A
 * schema without an entry here makes getSchema throw.
 */
const builders: Partial<Record<string, typeof getMobileMoneySchema>> = {
  [FiatAccountSchema.AccountNumber]: getAccountNumberSchema,
  [FiatAccountSchema.IBANNumber]: getIbanNumberSchema,
  [FiatAccountSchema.MobileMoney]: getMobileMoneySchema,
  [FiatAccountSchema.IFSCAccount]: getIfscAccountSchema,
  [FiatAccountSchema.PIXAccount]: getPixAccountSchema,
}

export function getSchema({
  fiatAccountSchema,
  country,
  ownCountryCode,
  schemaCountryOverrides,
}: {
  fiatAccountSchema: string
  /** Where the user is. */
  country: string | null
  /** The calling code of the user's own number, who may be abroad. */
  ownCountryCode?: string | null
  schemaCountryOverrides?: SchemaCountryOverrides
}): FiatAccountFormSchema {
  // Asked for even with PIX, whose builder ignores the country.
  if (!country) throw new Error('Country not supported')
  const build = builders[fiatAccountSchema]
  if (!build) throw new Error('Unsupported schema type')
  const overrides = schemaCountryOverrides?.[country]?.[fiatAccountSchema]
  const params = build(country, overrides, ownCountryCode)
  // Keeps the builder's order, which is the order of the fields on screen and of the computed
  // values.
  return Object.fromEntries(params.map((param) => [param.name, param]))
}
