import type { Locale } from 'date-fns'
import i18next from 'i18next'
import { initReactI18next } from 'react-i18next'
import { APP_NAME, DEFAULT_APP_LANGUAGE } from 'src/config'
import { locales } from 'src/i18n/locales'
import { getOtaTranslations } from 'src/i18n/otaTranslations'
import { textFormat } from 'src/i18n/texts'
import { appInfo } from 'src/platform/appInfo'
import { experiments } from 'src/platform/experiments'
import { getDynamicConfigParams } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { Logger } from 'src/utils/Logger'

const TAG = 'i18n/translator'

/** The app's one translation service. Screens use it through `useTranslation` of react-i18next. */
export const translator = i18next

const dateLocales: Record<string, Locale | undefined> = {}

/** The date formats of the current language; nothing stands for the English ones. */
export const currentDateLocale = (language = translator.language): Locale | undefined =>
  dateLocales[language]

let otaTranslations: Awaited<ReturnType<typeof getOtaTranslations>> = {}

async function loadLanguage(language: string): Promise<void> {
  const locale = locales[language]
  if (!locale || translator.hasResourceBundle(language, 'translation')) {
    return
  }
  const [{ default: strings }, dateLocale] = await Promise.all([
    locale.strings(),
    locale.dateLocale?.(),
  ])
  dateLocales[language] = dateLocale
  translator.addResourceBundle(language, 'translation', strings)
  const newer = otaTranslations[language]
  if (newer) {
    translator.addResourceBundle(language, 'translation', newer, true, true)
  }
}

/** Readies the language's texts, then shows them. */
export async function switchLanguage(language: string): Promise<void> {
  await loadLanguage(language)
  await translator.changeLanguage(language)
}

/** Sets the translation service up; its texts are there when this is done. */
export async function initI18n(
  language: string,
  allowOtaTranslations: boolean,
  otaTranslationsAppVersion: string
): Promise<void> {
  if (allowOtaTranslations && otaTranslationsAppVersion === appInfo.version) {
    otaTranslations = await getOtaTranslations()
  }
  // The experiments client starts at the same time, so as a rule there is nobody to ask yet.
  const appConfig = DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG]
  const { links } = experiments.hasStarted()
    ? getDynamicConfigParams(appConfig)
    : appConfig.defaultValues
  await translator
    .use(initReactI18next)
    .use(textFormat)
    .init({
      lng: language,
      fallbackLng: DEFAULT_APP_LANGUAGE,
      resources: {},
      interpolation: {
        escapeValue: false,
        defaultVariables: { appName: APP_NAME, tosLink: links.tos.replace(/^https?:\/\//i, '') },
      },
      react: { useSuspense: false, bindI18nStore: 'added' },
      showSupportNotice: false,
    })
  const load = (wanted: string) =>
    loadLanguage(wanted).catch((error) =>
      Logger.error(TAG, `Could not load the texts of ${wanted}`, error)
    )
  await load(language)
  // The English texts stand in for what the language lacks. Only when that is all does anybody wait.
  const english = load(DEFAULT_APP_LANGUAGE)
  if (!translator.hasResourceBundle(language, 'translation')) {
    await english
  }
}
