import english from '../src/i18n/locales/en-US.json'
import spanish from '../src/i18n/locales/es-419.json'

const tables: Record<string, unknown> = { 'en-US': english, 'es-419': spanish }

/** Gives what the screen says in a language. */
export const textsIn =
  (language: string) =>
  (key: string, values: Record<string, string> = {}): string => {
    const found = key
      .split('.')
      .reduce((node: unknown, part) => (node as Record<string, unknown>)?.[part], tables[language])
    if (typeof found !== 'string') throw new Error(`No text for ${key} in ${language}`)
    return found.replace(/\{\{\s*(\w+)\s*\}\}/g, (_, name) =>
      String({ appName: 'Zentavo', ...values }[name as string])
    )
  }
