import { plainDigits } from 'src/utils/latinDigits'
import { readAmount } from 'src/utils/typedAmount'

export enum ValidatorKind {
  /** A phone number in national or international form. */
  Phone = 'phone',
  Decimal = 'decimal',
}

export interface ValidatorSettings {
  validator: ValidatorKind
  /** For decimals: how many digits may follow the separator. */
  numberOfDecimals?: number
  decimalSeparator?: string
  /** What the field held before. */
  value?: string
}

/** What a field shall hold after the user has changed its text. */
export function validateInput(text: string, settings: ValidatorSettings): string {
  return settings.validator === ValidatorKind.Phone
    ? cleanPhoneNumber(text)
    : validateDecimal(text, settings)
}

/**
 * The text from its number on. What stands between digits stays: without it they would be another number, as one in
 * international form would be without its plus.
 */
function cleanPhoneNumber(text: string): string {
  const plain = plainDigits(text).replace(/\s/g, ' ')
  const [, start = '', number = ''] = /^(\D*)(.*)$/.exec(plain) ?? []
  const plus = start.includes('+') ? '+' : start.replace(/[^(]/g, '')
  return plus + number
}

function validateDecimal(
  text: string,
  { numberOfDecimals, decimalSeparator = '.', value = '' }: ValidatorSettings
): string {
  const groupSeparator = decimalSeparator === '.' ? ',' : '.'
  const format = { decimalSeparator, groupSeparator, decimals: numberOfDecimals || undefined }
  return readAmount(text, { digits: value }, format)
}
