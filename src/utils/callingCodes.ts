import table from 'src/utils/callingCodes.json'

// What the start needs to know of phone numbers, without the large rules of phoneNumbers.ts. The table
// comes from scripts/countryTables.ts.

/** `own` is the pattern of those of its numbers that no other region with its calling code has. */
type Region = [code: string, numbers: string, own?: string]

const regionsByCode = table as unknown as Partial<Record<string, Region[]>>

/** The regions that a number in international form may be of, and the rest after their calling code. */
function split(phoneNumber: string): [Region[], string] {
  const digits = /^\+(\d+)$/.exec(phoneNumber)?.[1] ?? ''
  // No calling code begins with another one.
  const code = [1, 2, 3].map((end) => digits.slice(0, end)).find((start) => regionsByCode[start])
  return code ? [regionsByCode[code]!, digits.slice(code.length)] : [[], '']
}

/** Whether the text is "+", a calling code, and digits of the form that numbers have there. */
export function isE164Number(phoneNumber: string): boolean {
  const [regions, national] = split(phoneNumber)
  return regions.some(([, numbers]) => new RegExp(`^(?:${numbers})$`).test(national))
}

/** The two-letter country of a valid number that is written as "+" and digits. */
export function regionOfE164Number(phoneNumber: string): string | null {
  const [regions, national] = split(phoneNumber)
  const region = regions.find(([, , own]) => own && new RegExp(`^(?:${own})`).test(national))
  return (region ?? regions[0])?.[0] ?? null
}

/** The two-letter country of a calling code such as "+1": the main one when several share it. */
export const getRegionCodeFromCountryCode = (countryCode: string): string | null =>
  regionsByCode[countryCode.replace(/^\+/, '')]?.[0]?.[0] ?? null

/** The calling code, such as "+1", of a two-letter country. */
export function getCountryCodeFromRegionCode(regionCode: string): string | null {
  const entries = Object.entries(regionsByCode)
  const code = entries.find(([, regions]) => regions!.some(([each]) => each === regionCode))?.[0]
  return code ? `+${code}` : null
}
