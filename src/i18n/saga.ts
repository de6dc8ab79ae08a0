import { request } from 'src/api/request'
import { updateRemoteConfigValues } from 'src/app/actions'
import { CROWDIN_DISTRIBUTION_HASH } from 'src/config'
import { saveOtaTranslations } from 'src/i18n/otaTranslations'
import {
  allowOtaTranslationsSelector,
  currentLanguageSelector,
  otaTranslationsAppVersionSelector,
  otaTranslationsLanguageSelector,
  otaTranslationsLastUpdateSelector,
} from 'src/i18n/selectors'
import { otaTranslationsUpdated, setLanguage } from 'src/i18n/slice'
import { correctTexts } from 'src/i18n/translator'
import { appInfo } from 'src/platform/appInfo'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { call, put, select, spawn, takeLatest } from 'typed-redux-saga'

const TAG = 'i18n/saga'

const fetchPublication = async (distributionHash: string) =>
  (await import('src/platform/textDistribution')).newestPublication(distributionHash, (url) =>
    request(url, { reply: (json) => json })
  )

/** Fetches the texts of the current language, unless the stored ones are of the newest publication. */
export function* handleFetchOtaTranslations() {
  const language = yield* select(currentLanguageSelector)
  const distribution = CROWDIN_DISTRIBUTION_HASH
  if (!(yield* select(allowOtaTranslationsSelector)) || !language || !distribution) return

  try {
    const { timestamp, textsOf } = yield* call(fetchPublication, distribution)
    const isUpToDate =
      (yield* select(otaTranslationsLanguageSelector)) === language &&
      (yield* select(otaTranslationsLastUpdateSelector)) === timestamp &&
      (yield* select(otaTranslationsAppVersionSelector)) === appInfo.version
    if (isUpToDate) return

    const texts = yield* call(correctTexts, language, yield* call(textsOf, language))
    yield* call(saveOtaTranslations, { [language]: texts })
    yield* put(
      otaTranslationsUpdated({
        otaTranslationsLastUpdate: timestamp,
        otaTranslationsAppVersion: appInfo.version,
        otaTranslationsLanguage: language,
      })
    )
  } catch (error) {
    Logger.error(TAG, 'Failed to fetch OTA translations', error)
  }
}

export function* watchOtaTranslations() {
  if (!CROWDIN_DISTRIBUTION_HASH) {
    Logger.info(TAG, 'This build names no distribution, so it gets no texts over the air')
    return
  }
  yield* takeLatest(
    [setLanguage.type, updateRemoteConfigValues.type],
    safely(handleFetchOtaTranslations)
  )
}

export function* i18nSaga() {
  yield* spawn(watchOtaTranslations)
}
