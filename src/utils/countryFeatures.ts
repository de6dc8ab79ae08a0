/** What holds for the countries listed; the codes are two capital letters. */
const countryFeatures = {
  SANCTIONED_COUNTRY: new Set(['IR', 'CU', 'KP', 'SD', 'SY']),
} as const

type CountryFeature = keyof typeof countryFeatures

export function getCountryFeatures(
  countryCodeAlpha2: string | null | undefined
): Record<CountryFeature, boolean> {
  const entries = Object.entries(countryFeatures).map(([feature, countries]) => [
    feature,
    countries.has(countryCodeAlpha2 ?? ''),
  ])
  return Object.fromEntries(entries)
}
