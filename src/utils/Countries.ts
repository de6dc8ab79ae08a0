import { getCountryDataList, getEmojiFlag } from 'countries-list'
import { getCountryCodeFromRegionCode } from 'src/utils/callingCodes'
import spanishNames from 'src/utils/countryNames.es-419.json'
import { getExampleNumber } from 'src/utils/phoneNumbers'

export interface LocalizedCountry {
  alpha2: string
  alpha3: string
  /** In English. */
  name: string
  names: Record<string, string | undefined>
  displayName: string
  displayNameNoDiacritics: string
  /** Where countries share a code, an area code may follow: "+1 684". */
  countryCallingCodes: string[]
  /** Without an area code. */
  countryCallingCode: string
  countryPhonePlaceholder: { national?: string }
  emoji: string
}

/** A text as searches compare it: without accents, capitals and blanks around it. */
export const removeDiacritics = (text: string) =>
  text
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .trim()

/** The countries that have a calling code, named in one language. Slow to build: keep it. */
export class Countries {
  readonly language: string
  readonly countryMap = new Map<string, LocalizedCountry>()
  /** In the order of their names. */
  readonly localizedCountries: LocalizedCountry[]

  constructor(language?: string | null) {
    this.language = language?.toLowerCase() || 'en-us'
    for (const { iso2, iso3, name, phone } of getCountryDataList()) {
      if (!phone.length) continue
      // The data set runs calling code and area code together; the phone rules know where one ends.
      const code = getCountryCodeFromRegionCode(iso2) ?? `+${phone[0]}`
      const names: LocalizedCountry['names'] = {
        'en-us': name,
        'es-419': (spanishNames as Record<string, string>)[iso2],
      }
      const displayName = names[this.language] ?? name
      this.countryMap.set(iso2, {
        alpha2: iso2,
        alpha3: iso3,
        name,
        names,
        displayName,
        displayNameNoDiacritics: removeDiacritics(displayName),
        countryCallingCodes: phone.map((digits) => `+${digits}`.replace(code, `${code} `).trim()),
        countryCallingCode: code,
        countryPhonePlaceholder: { national: getExampleNumber(code) },
        emoji: getEmojiFlag(iso2) || '🏳',
      })
    }
    this.localizedCountries = [...this.countryMap.values()].sort((a, b) =>
      a.displayName.localeCompare(b.displayName)
    )
  }

  getCountry(name?: string | null): LocalizedCountry | undefined {
    const wanted = removeDiacritics(name ?? '')
    return this.localizedCountries.find((country) => country.displayNameNoDiacritics === wanted)
  }

  /** @param alpha2 in capitals. */
  getCountryByCodeAlpha2(alpha2: string): LocalizedCountry | undefined {
    return this.countryMap.get(alpha2)
  }

  /** Finds by the beginning of a name, of a calling code with or without its plus, or of the three letters. */
  getFilteredCountries(query?: string | null): LocalizedCountry[] {
    const start = removeDiacritics(query ?? '').replace(/^\+/, '')
    return this.localizedCountries.filter(
      (country) =>
        country.displayNameNoDiacritics.startsWith(start) ||
        country.countryCallingCode.startsWith(`+${start}`) ||
        country.alpha3.startsWith(start.toUpperCase())
    )
  }
}
