import type { i18n, Module } from 'i18next'

type Values = Record<string, unknown>

/** Asks for a text whose placeholders stay as they are, for `fillPlaceholders` to fill later. */
export const KEEP_PLACEHOLDERS = 'keepPlaceholders'

// "{{name}}", "{{name,format}}" and "$t(key)", as the string tables write them.
const placeholder = /\{\{\s*(\w+)\s*(?:,\s*(\w+)\s*)?\}\}/g
const reference = /\$t\(([\w.]+)\)/g

let translator: i18n

/** Fills a text's placeholders in one pass: a value is never read as a part of the table's text. */
export function fillPlaceholders(text: string, values: Values, language: string): string {
  return text.replace(placeholder, (_, name: string, format?: string) => {
    const value = values[name]
    if (value === undefined || value === null) return ''
    return format
      ? translator.services.formatter!.format(value, format, language, {
          ...values,
          interpolationkey: name,
        })
      : String(value)
  })
}

/**
 * Takes the place of the library's own interpolation, which looks for references in the values too: a
 * payment comment such as "$t(…)" must show as it was typed.
 */
export const textFormat: Module & {
  init: (instance: i18n) => void
  parse: (text: unknown, values: Values, language: string) => unknown
  /** Has every text of a list go through `parse`. */
  handleAsObject: boolean
} = {
  type: 'i18nFormat',
  handleAsObject: true,
  init: (instance) => {
    translator = instance
  },
  parse(text, values, language) {
    if (typeof text !== 'string') return text
    const keep = { ...values, [KEEP_PLACEHOLDERS]: true }
    const whole = text.replace(reference, (_, key) =>
      (translator.t as (key: string, values: Values) => string)(key, keep)
    )
    return values[KEEP_PLACEHOLDERS] ? whole : fillPlaceholders(whole, values, language)
  },
}
