import { readFileSync } from 'node:fs'

const tables: Record<string, unknown> = {}

function tableOf(language: string) {
  tables[language] ??= JSON.parse(readFileSync(`src/i18n/locales/${language}.json`, 'utf8'))
  return tables[language]
}

/** Gives what the screen says in a language. */
export const textsIn =
  (language: string) =>
  (key: string, values: Record<string, string> = {}): string => {
    const found = key
      .split('.')
      .reduce((node: unknown, part) => (node as Record<string, unknown>)?.[part], tableOf(language))
    if (typeof found !== 'string') throw new Error(`No text for ${key} in ${language}`)
    return found.replace(/\{\{\s*(\w+)\s*\}\}/g, (_, name) =>
      String({ appName: 'Zentavo', ...values }[name as string])
    )
  }
