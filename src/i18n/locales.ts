import type { Locale } from 'date-fns'

/** A language's texts by key. A translation may lack some of the English ones. */
export interface StringTable {
  [key: string]: string | StringTable | (string | StringTable)[]
}

interface LocaleEntry {
  /** The language's own name, as pickers show it. */
  name: string
  /** The texts; they load when the language is first used. Phones get the number of an asset. */
  strings: () => Promise<{ default: StringTable | number }>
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
  'pt-BR': {
    name: 'Português',
    strings: () => import('src/i18n/locales/pt-BR.json'),
    dateLocale: async () => (await import('date-fns/locale/pt-BR')).ptBR,
  },
  de: {
    name: 'Deutsch',
    strings: () => import('src/i18n/locales/de.json'),
    dateLocale: async () => (await import('date-fns/locale/de')).de,
  },
  'ru-RU': {
    // The first four letters are Latin ones.
    name: 'Pyccкий',
    strings: () => import('src/i18n/locales/ru-RU.json'),
    dateLocale: async () => (await import('date-fns/locale/ru')).ru,
  },
  'fr-FR': {
    name: 'Français',
    strings: () => import('src/i18n/locales/fr-FR.json'),
    dateLocale: async () => (await import('date-fns/locale/fr')).fr,
  },
  'it-IT': {
    name: 'Italiano',
    strings: () => import('src/i18n/locales/it-IT.json'),
    dateLocale: async () => (await import('date-fns/locale/it')).it,
  },
  'uk-UA': {
    name: 'Українська',
    strings: () => import('src/i18n/locales/uk-UA.json'),
    dateLocale: async () => (await import('date-fns/locale/uk')).uk,
  },
  'th-TH': {
    name: 'ไทย',
    strings: () => import('src/i18n/locales/th-TH.json'),
    dateLocale: async () => (await import('date-fns/locale/th')).th,
  },
  'tr-TR': {
    name: 'Türkçe',
    strings: () => import('src/i18n/locales/tr-TR.json'),
    dateLocale: async () => (await import('date-fns/locale/tr')).tr,
  },
  'pl-PL': {
    name: 'Polski',
    strings: () => import('src/i18n/locales/pl-PL.json'),
    dateLocale: async () => (await import('date-fns/locale/pl')).pl,
  },
  'vi-VN': {
    name: 'Tiếng Việt',
    strings: () => import('src/i18n/locales/vi-VN.json'),
    dateLocale: async () => (await import('date-fns/locale/vi')).vi,
  },
  'zh-CN': {
    name: '简体中文',
    strings: () => import('src/i18n/locales/zh-CN.json'),
    dateLocale: async () => (await import('date-fns/locale/zh-CN')).zhCN,
  },
}

export const localesList = Object.entries(locales).map(([code, { name }]) => ({ code, name }))
