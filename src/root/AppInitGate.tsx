import { type PropsWithChildren, useState } from 'react'
import { Dimensions } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import { appMounted, appUnmounted } from 'src/app/actions'
import { DEFAULT_APP_LANGUAGE, isE2EEnv } from 'src/config'
import { locales } from 'src/i18n/locales'
import { currentLanguageSelector } from 'src/i18n/selectors'
import { translator } from 'src/i18n/translator'
import { useChangeLanguage } from 'src/i18n/useChangeLanguage'
import { navigateToError } from 'src/navigator/NavigationService'
import { findBestLocale } from 'src/platform/deviceLocales'
import { waitUntilSagasFinishLoading } from 'src/root/rootSaga'
import { useDispatch, useSelector } from 'src/store/hooks'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'

const TAG = 'AppInitGate'

interface Props {
  /** When the process started, in ms. */
  appStartedMillis: number
  /** When the user interface was loaded, in ms. */
  reactLoadTime: number
}

/** Draws nothing until the workflows run and a language is known. */
export default function AppInitGate({
  appStartedMillis,
  reactLoadTime,
  children,
}: PropsWithChildren<Props>) {
  const dispatch = useDispatch()
  const changeLanguage = useChangeLanguage()
  const storedLanguage = useSelector(currentLanguageSelector)
  const [isDone, setIsDone] = useState(false)

  const init = async () => {
    Logger.debug(TAG, 'Starting AppInitGate init')
    await waitUntilSagasFinishLoading()
    const bestLanguage = isE2EEnv ? DEFAULT_APP_LANGUAGE : findBestLocale(Object.keys(locales))
    if (!storedLanguage && bestLanguage) {
      await changeLanguage(bestLanguage)
    }

    const reactLoadDuration = (reactLoadTime - appStartedMillis) / 1000
    const appLoadDuration = (Date.now() - appStartedMillis) / 1000
    Logger.debug(TAG, `reactLoad: ${reactLoadDuration}, appLoad: ${appLoadDuration}`)
    const { width, height } = Dimensions.get('window')
    AppAnalytics.startSession(AppEvents.app_launched, {
      deviceHeight: height,
      deviceWidth: width,
      reactLoadDuration,
      appLoadDuration,
      language: translator.language || storedLanguage,
    })
    Logger.debug(TAG, 'AppInitGate init completed')
    dispatch(appMounted())
  }

  useOnMount(() => {
    init()
      .catch((thrown) => {
        const error = ensureError(thrown)
        Logger.error(TAG, 'Failed init', error)
        navigateToError('appInitFailed', error)
      })
      .then(() => setIsDone(true))
    return () => void dispatch(appUnmounted())
  })

  return isDone ? children : null
}
