import { getLocales } from 'expo-localization'

// Readers of traditional characters are better served in their next language.
const isTraditionalChinese = (tag: string) => /^zh-(Hant|TW|HK|MO)/i.test(tag)

/** Which of these languages the user knows best, by the device's settings; undefined when none. */
export function findBestLocale<Tag extends string>(tags: readonly Tag[]): Tag | undefined {
  for (const { languageTag, languageCode } of getLocales()) {
    const match =
      tags.find((tag) => tag === languageTag) ??
      tags.find((tag) => tag.split('-')[0] === languageCode && !isTraditionalChinese(languageTag))
    if (match) return match
  }
  return undefined
}
