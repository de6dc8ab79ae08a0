import { getLocales } from 'expo-localization'
import { userLocales } from 'src/platform/userLocales'

// Readers of traditional characters are better served in their next language.
const isTraditionalChinese = (tag: string) => /^zh-(Hant|TW|HK|MO)/i.test(tag)

/** Which of these languages the user knows best, by the device's settings; undefined when none. */
export function findBestLocale<Tag extends string>(tags: readonly Tag[]): Tag | undefined {
  for (const { languageTag, languageCode } of userLocales()) {
    const match =
      tags.find((tag) => tag === languageTag) ??
      tags.find((tag) => tag.split('-')[0] === languageCode && !isTraditionalChinese(languageTag))
    if (match) return match
  }
  return undefined
}

/** The device's country in two capital letters; the first language of a browser may name none. */
export const deviceCountry = (): string | null =>
  userLocales()[0]?.regionCode?.toUpperCase() ?? null

/** Country and currency of each of the user's languages, as far as the device tells them. */
export const deviceRegions = () =>
  userLocales().map(({ regionCode, currencyCode }) => ({ regionCode, currencyCode }))

/** The tag of the user's first language, such as "pt-BR". */
export const deviceLanguage = (): string | undefined => userLocales()[0]?.languageTag

// Phones tell the Arabic separators. Browsers are asked by an example, and one of its digits comes back.
const goesWithOtherDigits = (separator: string | null | undefined) =>
  /[\p{Nd}\u066b\u066c]/u.test(separator ?? '')

/** How the device writes numbers, for amounts in digits from 0 to 9. */
export function numberSeparators() {
  const { decimalSeparator, digitGroupingSeparator } = getLocales()[0] ?? {}
  if (
    !decimalSeparator ||
    goesWithOtherDigits(decimalSeparator) ||
    goesWithOtherDigits(digitGroupingSeparator)
  ) {
    return { decimalSeparator: '.', groupSeparator: ',' }
  }
  const groupSeparator = digitGroupingSeparator ?? (decimalSeparator === ',' ? '.' : ',')
  return { decimalSeparator, groupSeparator }
}
