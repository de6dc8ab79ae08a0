import { plainDigits } from 'src/utils/latinDigits'
import { readTypedAmount } from 'src/utils/typedAmount'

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
  { numberOfDecimals, decimalSeparator = '.' }: ValidatorSettings
): string {
  const groupSeparator = decimalSeparator === '.' ? ',' : '.'
  const amount = readTypedAmount(text, '', { decimalSeparator, groupSeparator })
  const [whole = '', fraction, ...more] = amount.split(decimalSeparator)
  if (fraction === undefined || more.length) return amount
  return whole + decimalSeparator + fraction.slice(0, numberOfDecimals || undefined)
}
