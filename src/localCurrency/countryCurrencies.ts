import table from 'src/localCurrency/countryCurrencies.json'

/**
 * The currencies of a country, by its two capital letters; the main one mostly comes first. The table
 * comes from scripts/countryTables.ts.
 */
export const countryCurrencies = (regionCode: string | null): string[] =>
  regionCode && Object.hasOwn(table, regionCode) ? table[regionCode as keyof typeof table] : []
