import { DEFAULT_APP_LANGUAGE } from 'src/config'
import { locales } from 'src/i18n/locales'
import { findBestLocale } from 'src/platform/deviceLocales'
import { stateStorage } from 'src/store/stateFile'
import { Logger } from 'src/utils/Logger'

async function storedLanguage(): Promise<string | undefined> {
  try {
    return JSON.parse((await stateStorage.read()) ?? '{}').i18n?.language
  } catch (error) {
    Logger.warn('openInAnotherTab', 'Could not read the language', error)
    return undefined
  }
}

/** What a tab says while another one runs the app: in the user's language, though it has no store. */
export async function openInAnotherTab() {
  const language = (await storedLanguage()) ?? findBestLocale(Object.keys(locales)) ?? ''
  const { strings } = locales[language] ?? locales[DEFAULT_APP_LANGUAGE]!
  const texts = (await strings()).default as { openInAnotherTab: string }
  return texts.openInAnotherTab
}
