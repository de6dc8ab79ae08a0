import { DEFAULT_APP_LANGUAGE } from 'src/config'

/**
 * A text of the app in capitals, by the rules of its language: the Turkish "i" becomes "İ". The style
 * `textTransform` won't do, because phones follow the device's language there, or none.
 */
export const upperCase = (text: string, language: string | null | undefined): string =>
  text.toLocaleUpperCase(language || DEFAULT_APP_LANGUAGE)

/** A text that begins with a small letter within a sentence, as a title. */
export const asTitle = (text: string, language: string | null | undefined): string =>
  upperCase(text.slice(0, 1), language) + text.slice(1)
