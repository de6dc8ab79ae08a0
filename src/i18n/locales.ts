import type { Locale } from 'date-fns'

/** A language's texts by key. A translation may lack some of the English ones. */
export interface StringTable {
  [key: string]: string | StringTable | (string | StringTable)[]
}

interface LocaleEntry {
  /** The language's own name, as pickers show it. */
  name: string
  /** The texts; they load when the language is first used. */
  strings: () => Promise<{ default: StringTable }>
  /** Month names and the like, loaded with the texts. English ones are always there. */
  dateLocale?: () => Promise<Locale>
}

/** The app's languages, in the order in which they are offered. */
export const locales: Readonly<Record<string, LocaleEntry>> = {
  'en-US': {
    name: 'English',
    strings: () => import('src/i18n/locales/en-US.json'),
  },
  'es-419': {
    name: 'Español',
    strings: () => import('src/i18n/locales/es-419.json'),
    dateLocale: async () => (await import('date-fns/locale/es')).es,
  },
}

export const localesList = Object.entries(locales).map(([code, { name }]) => ({ code, name }))
