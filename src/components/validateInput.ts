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

/** Without its plus, a number in international form would be another one in the country of the field. */
function cleanPhoneNumber(text: string): string {
  const [, start = '', number = ''] = /^(\D*)(.*)$/s.exec(text) ?? []
  const plus = /[+\uff0b]/.test(start) ? '+' : start.replace(/[^(]/g, '')
  return plus + number.replace(/[^\d ()./-]/g, '')
}

function validateDecimal(
  text: string,
  { numberOfDecimals, decimalSeparator = '.' }: ValidatorSettings
): string {
  // Some keyboards have only the other separator. Dropping it would make 15 of 1.5.
  const marks = text.match(/[.,]/g)
  const [whole = '', ...rest] = text.split(marks?.length === 1 ? marks[0] : decimalSeparator)
  const digitsOf = (part: string) => part.replace(/\D/g, '')
  if (rest.length === 0) {
    return digitsOf(whole)
  }
  const fraction = digitsOf(rest.join(''))
  return digitsOf(whole) + decimalSeparator + fraction.slice(0, numberOfDecimals || undefined)
}
