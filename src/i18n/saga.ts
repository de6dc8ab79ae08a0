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

function* handleFetchOtaTranslations(distributionHash: string) {
  const language = yield* select(currentLanguageSelector)
  if (!(yield* select(allowOtaTranslationsSelector)) || !language) return

  try {
    const { timestamp, textsOf } = yield* call(fetchPublication, distributionHash)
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

function* watchOtaTranslations() {
  const hash = CROWDIN_DISTRIBUTION_HASH
  if (!hash) {
    Logger.info(TAG, 'This build names no distribution, so it gets no texts over the air')
    return
  }
  yield* takeLatest(
    [setLanguage.type, updateRemoteConfigValues.type],
    safely(() => handleFetchOtaTranslations(hash))
  )
}

export function* i18nSaga() {
  yield* spawn(watchOtaTranslations)
}
