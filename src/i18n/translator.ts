import type { Locale } from 'date-fns'
import i18next from 'i18next'
import { initReactI18next } from 'react-i18next'
import { startsWithoutWaiting } from 'src/app/failedStarts'
import { APP_NAME, DEFAULT_APP_LANGUAGE } from 'src/config'
import { locales, type StringTable } from 'src/i18n/locales'
import {
  fittingTexts,
  getOtaTranslations,
  type OtaTranslationsFile,
  withTexts,
} from 'src/i18n/otaTranslations'
import { textFormat } from 'src/i18n/texts'
import { appInfo } from 'src/platform/appInfo'
import { bundledJson } from 'src/platform/bundledJson'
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
export const currentDateLocale = (language: string): Locale | undefined => dateLocales[language]

let otaTranslations: OtaTranslationsFile = {}

const tableOf = (language: string): StringTable | undefined =>
  translator.getResourceBundle(language, 'translation')

const readTable = async (language: string) =>
  bundledJson((await locales[language]!.strings()).default)

async function addLanguage(language: string): Promise<void> {
  const corrections = otaTranslations[language]
  const hasCorrections = Object.keys(corrections ?? {}).length > 0
  const [table, english, dateLocale] = await Promise.all([
    readTable(language),
    hasCorrections ? readTable(DEFAULT_APP_LANGUAGE) : undefined,
    locales[language]!.dateLocale?.(),
  ])
  dateLocales[language] = dateLocale
  setTable(language, withTexts(table, fittingTexts(corrections, table, english)))
}

/** The library would first copy the table, by way of JSON. */
const setTable = (language: string, table: object) =>
  // @ts-expect-error its types lack the last parameter
  translator.addResourceBundle(language, 'translation', table, false, true, { skipCopy: true })

const loads = new Map<string, Promise<void>>()

/** Loads a language once, so that its table never replaces corrected texts. A failed load is tried again. */
async function loadLanguage(language: string): Promise<void> {
  if (!locales[language]) return
  if (!loads.has(language)) {
    const load = addLanguage(language)
    loads.set(language, load)
    load.catch(() => loads.delete(language))
  }
  await loads.get(language)
}

let newestChoice: string | undefined

/** Readies the language's texts, then shows them, unless another language was chosen meanwhile. */
export async function switchLanguage(language: string): Promise<void> {
  newestChoice = language
  await loadLanguage(language)
  if (newestChoice === language) await translator.changeLanguage(language)
}

/** Puts those texts that fit into use, also on the screens that show, and gives them. */
export async function correctTexts(language: string, published: unknown): Promise<unknown> {
  await Promise.all([loadLanguage(language), loadLanguage(DEFAULT_APP_LANGUAGE)])
  const table = tableOf(language) ?? {}
  const texts = fittingTexts(published, table, tableOf(DEFAULT_APP_LANGUAGE))
  setTable(language, withTexts(table, texts))
  return texts
}

/** Sets the translation service up; its texts are there when this is done. */
export async function initI18n(
  language: string,
  allowOtaTranslations: boolean,
  otaTranslationsAppVersion: string
): Promise<void> {
  const areOfThisVersion = allowOtaTranslations && otaTranslationsAppVersion === appInfo.version
  if (areOfThisVersion && !(await startsWithoutWaiting())) {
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
  // The English texts stand in for what the language lacks. They are waited for only when it lacks everything.
  const english = load(DEFAULT_APP_LANGUAGE)
  if (!translator.hasResourceBundle(language, 'translation')) {
    await english
  }
}
