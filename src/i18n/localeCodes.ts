/** The app's languages, in the order in which they are offered, by their own names. */
export const localeNames = {
  'en-US': 'English',
  'es-419': 'Español',
  'pt-BR': 'Português',
  de: 'Deutsch',
  // Latin letters at the start, as the name has always been stored.
  'ru-RU': 'Pyccкий',
  'fr-FR': 'Français',
  'it-IT': 'Italiano',
  'uk-UA': 'Українська',
  'th-TH': 'ไทย',
  'tr-TR': 'Türkçe',
  'pl-PL': 'Polski',
  'vi-VN': 'Tiếng Việt',
  'zh-CN': '简体中文',
} as const

export type LocaleCode = keyof typeof localeNames
