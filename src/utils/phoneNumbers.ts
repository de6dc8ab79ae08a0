/** Whether the text is a valid number written exactly as "+", country code and digits. */
export function isE164NumberStrict(phoneNumber: string): boolean {
  // The metadata of all countries is large, so it is loaded when a number first needs it.
  const { parsePhoneNumberFromString } =
    require('libphonenumber-js') as typeof import('libphonenumber-js')
  const parsed = parsePhoneNumberFromString(phoneNumber)
  return parsed?.isValid() === true && parsed.number === phoneNumber
}
