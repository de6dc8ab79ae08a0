/** The currencies of a country, by its two capital letters; the main one mostly comes first. */
export function countryCurrencies(regionCode: string | null): string[] {
  // The table of all countries is large, so it is loaded when it is first asked.
  const { countries } = require('countries-list') as typeof import('countries-list')
  return regionCode && Object.hasOwn(countries, regionCode)
    ? countries[regionCode as keyof typeof countries].currency
    : []
}
