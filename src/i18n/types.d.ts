import 'i18next'
import type table from 'src/i18n/locales/en-US.json'

// Keys are those of the English table, so that a misspelt one doesn't compile.
declare module 'i18next' {
  interface CustomTypeOptions {
    defaultNS: 'translation'
    resources: { translation: typeof table }
  }
}
