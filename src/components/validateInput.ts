export enum ValidatorKind {
  /** A phone number without its country calling code. */
  Phone = 'phone',
  Decimal = 'decimal',
}

export interface ValidatorSettings {
  validator: ValidatorKind
  /** For phones: a plus sign and digits. */
  countryCallingCode?: string
  /** For decimals: how many digits may follow the separator. */
  numberOfDecimals?: number
  decimalSeparator?: string
}

/** What a field shall hold after the user has changed its text. */
export function validateInput(text: string, settings: ValidatorSettings): string {
  return settings.validator === ValidatorKind.Phone
    ? text.replace(/[^\d ()./-]/g, '').trimStart()
    : validateDecimal(text, settings)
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
