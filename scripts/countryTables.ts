// Writes the little that every start needs of two large packages: node --import tsx scripts/countryTables.ts
import { writeFileSync } from 'node:fs'
import { countries } from 'countries-list'
import metadata from 'libphonenumber-js/metadata.max.json'

/** A region's entry in the package, which keeps its fields by position. */
interface Plan {
  2: string
  10?: string | 0
  11: ([pattern: string] | 0)[]
}
const plans = metadata.countries as unknown as Record<string, Plan>

function region(code: string, isShared: boolean) {
  const { 2: numbers, 10: leadingDigits, 11: types } = plans[code]!
  const [fixed, mobile] = types.map((type) => (type ? type[0] : ''))
  const own = leadingDigits || `(?:${[fixed, mobile].filter(Boolean).join('|')})$`
  return isShared ? [code, numbers, own] : [code, numbers]
}

const tables = {
  'src/utils/callingCodes.json': Object.entries(metadata.country_calling_codes).map(
    ([callingCode, codes]) => [callingCode, codes.map((code) => region(code, codes.length > 1))]
  ),
  'src/localCurrency/countryCurrencies.json': Object.entries(countries).map(
    ([code, { currency }]) => [code, currency]
  ),
}

for (const [file, rows] of Object.entries(tables)) {
  const lines = rows.map((row) => `  ${row.map((cell) => JSON.stringify(cell)).join(': ')}`)
  writeFileSync(file, `{\n${lines.join(',\n')}\n}\n`)
}
