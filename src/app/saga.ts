/*
 * Does the app's background work: start-up, foreground and lock, reviews, Android's services,
 * remote configuration and links. Changes from the system enter through an event channel and
 * become setAppState actions; the reducer notes the times first, then the handler here reads them
 * to decide about the lock. Requests to open something are sorted into links of the app, web pages
 * and everything else. The sagas share nothing but the store, and most handle their own failures
 * or are wrapped so that one error doesn't end a watcher.
 */
import { AppState, Platform } from 'react-native'
import { eventChannel } from 'redux-saga'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import {
  androidMobileServicesAvailabilityChecked,
  appLock,
  inAppReviewRequested,
  openDeepLink,
  openUrl,
  setAppState,
  setSupportedBiometryType,
  updateRemoteConfigValues,
} from 'src/app/actions'
import {
  getLastTimeBackgrounded,
  getRequirePinOnAppOpen,
  googleMobileServicesAvailableSelector,
  huaweiMobileServicesAvailableSelector,
  inAppReviewLastInteractionTimestampSelector,
  sentryNetworkErrorsSelector,
} from 'src/app/selectors'
import { DEFAULT_APP_LANGUAGE, FETCH_TIMEOUT_DURATION, isE2EEnv } from 'src/config'
import { fetchRemoteConfigValues } from 'src/firebase/remoteConfig'
import { locales } from 'src/i18n/locales'
import {
  allowOtaTranslationsSelector,
  currentLanguageSelector,
  otaTranslationsAppVersionSelector,
} from 'src/i18n/selectors'
import { initI18n } from 'src/i18n/translator'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { keepAsking } from 'src/networkInfo/keepAsking'
import { findBestLocale } from 'src/platform/deviceLocales'
import { inAppReview } from 'src/platform/inAppReview'
import { keychain } from 'src/platform/keychain'
import { mobileServices } from 'src/platform/mobileServices'
import { sendPaymentSuccess } from 'src/send/actions'
import { initializeSentry } from 'src/sentry/Sentry'
import { SentryTransactionHub } from 'src/sentry/SentryTransactionHub'
import { SentryTransaction } from 'src/sentry/SentryTransactions'
import { getFeatureGate, patchUpdateStatsigUser, setupOverridesFromLaunchArgs } from 'src/statsig'
import { StatsigFeatureGates } from 'src/statsig/types'
import { swapSuccess } from 'src/swap/actions'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { isDeepLink, navigateToURI } from 'src/utils/linking'
import { redactUrl } from 'src/utils/redactUrl'
import { safely } from 'src/utils/safely'
import { ONE_DAY_IN_MILLIS, ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { withTimeout } from 'src/utils/waiting'
import { isWalletConnectDeepLink, isWalletConnectEnabled } from 'src/walletConnect/walletConnect'
import { walletAddressSelector } from 'src/web3/selectors'
import { all, call, put, select, spawn, take, takeEvery, takeLatest } from 'typed-redux-saga'

const TAG = 'app/saga'

const LOCK_AFTER_MS = 30_000
const REVIEW_INTERVAL_MS = 120 * ONE_DAY_IN_MILLIS

/** Runs once per start, before the features' workflows. What fails here must not keep those from starting. */
export function* appInit() {
  SentryTransactionHub.startTransaction(SentryTransaction.app_init_saga)

  // The three steps run side by side. One that threw would make all() cancel the others, which is
  // why each goes through attempt.
  yield* all([
    call(attempt, 'error reporting', initializeSentry),
    call(attempt, 'analytics', () => AppAnalytics.init()),
    call(attempt, 'translations', startTranslations),
  ])

  // Uses the list kept in the state until a fetch of the remote configuration brings a newer one.
  Logger.setNetworkErrors(yield* select(sentryNetworkErrorsSelector))
  yield* call(attempt, 'biometry', storeSupportedBiometryType)
  if (isE2EEnv) {
    setupOverridesFromLaunchArgs()
  }

  SentryTransactionHub.finishTransaction(SentryTransaction.app_init_saga)
}

/**
 * Logs an error and returns normally. The step may be a plain function, one that returns a promise
 * or a generator, since call waits for each of them.
 */
function* attempt(name: string, step: () => unknown) {
  try {
    yield* call(step)
  } catch (error) {
    Logger.error(TAG, `Start-up step failed: ${name}`, error)
  }
}

function* startTranslations() {
  const storedLanguage = yield* select(currentLanguageSelector)
  // A language that was chosen and stored comes first, then the best match with the device's
  // languages among the available ones, then the default. Only null or undefined moves on to the
  // next.
  yield* call(
    initI18n,
    storedLanguage ?? findBestLocale(Object.keys(locales)) ?? DEFAULT_APP_LANGUAGE,
    yield* select(allowOtaTranslationsSelector),
    yield* select(otaTranslationsAppVersionSelector)
  )
}

function* storeSupportedBiometryType() {
  yield* put(setSupportedBiometryType(yield* call(keychain.getSupportedBiometryType)))
}

export function* appRemoteFeatureFlagSaga() {
  // The answer of refreshRemoteConfig steers the repetition: after false the next return to the
  // app tries again, after true an hour has to pass first.
  yield* call(keepAsking, refreshRemoteConfig, ONE_HOUR_IN_MILLIS)
}

/** Whether the service has answered. */
function* refreshRemoteConfig() {
  try {
    const configValues = yield* call(withTimeout(FETCH_TIMEOUT_DURATION, fetchRemoteConfigValues))
    // Null counts as an answer and waits out the interval; undefined counts as a failure and is
    // tried again sooner.
    if (!configValues) return configValues === null // a build may have none
    Logger.setNetworkErrors(configValues.sentryNetworkErrors)
    yield* put(updateRemoteConfigValues(configValues))
    return true
  } catch (error) {
    Logger.error(TAG, 'Failed to fetch the remote configuration', error)
    return false
  }
}

/**
 * Turns the system's listener into a channel that a saga can take from. Such a channel has no
 * buffer unless given one: a change that arrives while nobody takes is lost, so the loop that
 * reads it should do no slow work between two takes.
 */
const appStateChannel = () =>
  eventChannel<string>((emit) => {
    const subscription = AppState.addEventListener('change', emit)
    return () => subscription.remove()
  })

export function* watchAppState() {
  Logger.debug(`${TAG}@monitorAppState`, 'Starting monitor app state saga')
  const channel = yield* call(appStateChannel)
  // A browser brings back its tabs out of sight, and a push message may start a phone's app there.
  if (AppState.currentState === 'background') yield* put(setAppState(AppState.currentState))
  try {
    while (true) {
      // The inner try keeps the loop alive after a failed round. The outer one is for the end of
      // the saga, cancellation included: closing the channel removes the system's listener.
      try {
        const state = yield* take(channel)
        Logger.debug(`${TAG}@monitorAppState`, `App changed state: ${state}`)
        yield* put(setAppState(state))
      } catch (thrown) {
        const error = ensureError(thrown)
        AppAnalytics.track(AppEvents.app_state_error, { error: error.message })
        Logger.error(`${TAG}@monitorAppState`, 'App state Error', error)
      }
    }
  } finally {
    channel.close()
  }
}

/**
 * Acts on the return to the foreground only. The reducer has already handled the action, but
 * "active" leaves the noted time alone, so the absence can still be computed. Away for exactly
 * 30,000 ms doesn't lock; 30,001 does.
 */
export function* handleSetAppState({ payload: { state } }: ReturnType<typeof setAppState>) {
  if (state !== 'active') return
  const requirePin = yield* select(getRequirePinOnAppOpen)
  const away = Date.now() - (yield* select(getLastTimeBackgrounded))
  // Less than no time: somebody has set the phone's clock back.
  if (requirePin && (away > LOCK_AFTER_MS || away < 0)) {
    yield* put(appLock())
  }
  // Comes after the lock, so a failure here can't keep the app from locking.
  yield* call(patchUpdateStatsigUser)
}

/** Asks for a rating after something went well, but rarely. */
export function* requestInAppReview() {
  // Leaves without a trace unless there is a wallet, a store that takes reviews and an open gate.
  const walletAddress = yield* select(walletAddressSelector)
  if (!walletAddress) return
  if (!(yield* call(inAppReview.isAvailable))) return
  if (!getFeatureGate(StatsigFeatureGates.APP_REVIEW)) return

  const lastRequest = yield* select(inAppReviewLastInteractionTimestampSelector)
  // Taken once, so the interval is checked and recorded with the same moment, however long the
  // request takes.
  const now = Date.now()
  if (lastRequest !== null && now - lastRequest < REVIEW_INTERVAL_MS) return
  try {
    // The time is put into the state only after the request has gone through. A rejected one
    // therefore doesn't start a new interval.
    yield* call(inAppReview.request)
    yield* put(inAppReviewRequested(now))
    AppAnalytics.track(AppEvents.in_app_review_impression)
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.error(TAG, 'In-app review request failed', error)
    AppAnalytics.track(AppEvents.in_app_review_error, { error: error.message })
  }
}

/** Some Android phones come without Google's services, some with Huawei's. */
export function* checkAndroidMobileServicesSaga() {
  if (Platform.OS !== 'android') return
  const googleIsAvailable = yield* call(check, 'Google', mobileServices.hasGoogle)
  const huaweiIsAvailable = yield* call(check, 'Huawei', mobileServices.hasHuawei)
  // Reports only a result that differs from the stored one, not every start. Two failed checks on
  // a first start equal the unset fields and report nothing.
  if (
    googleIsAvailable !== (yield* select(googleMobileServicesAvailableSelector)) ||
    huaweiIsAvailable !== (yield* select(huaweiMobileServicesAvailableSelector))
  ) {
    AppAnalytics.track(AppEvents.android_mobile_services_checked, {
      googleIsAvailable,
      huaweiIsAvailable,
    })
  }
  yield* put(androidMobileServicesAvailabilityChecked(googleIsAvailable, huaweiIsAvailable))
}

/**
 * Catches its own error, so a failure with one maker still lets the other be checked. Undefined
 * keeps "couldn't tell" apart from "not there".
 */
function* check(maker: string, isAvailable: () => Promise<boolean>) {
  try {
    const result = yield* call(isAvailable)
    Logger.info(TAG, `Result of check for ${maker} Mobile Services`, result)
    return result
  } catch (error) {
    Logger.error(TAG, `Error in check for ${maker} Mobile Services`, error)
    return undefined
  }
}

export function* handleOpenUrl({
  payload: { url, openExternal, isSecureOrigin },
}: ReturnType<typeof openUrl>) {
  Logger.debug(TAG, 'Handling url', redactUrl(url))
  // The app's own links are tested first, before openExternal is looked at. A WalletConnect link
  // counts as one only while WalletConnect is enabled for it; otherwise it falls through to the
  // branches below.
  if (
    isDeepLink(url) ||
    (isWalletConnectDeepLink(url) && (yield* call(isWalletConnectEnabled, url)))
  ) {
    yield* put(openDeepLink(url, isSecureOrigin))
  } else if (openExternal || !/^https?:\/\//i.test(url)) {
    // The in-app browser gets only http and https, so a mailto link comes here even without
    // openExternal.
    navigateToURI(url)
  } else {
    navigate(Screens.WebViewScreen, { uri: url })
  }
}

/**
 * Starts the watchers and returns to its caller without waiting for the spawned ones. Those are
 * detached, so an error that ends one leaves the others running.
 */
export function* appSaga() {
  yield* spawn(function* watchOpenUrl() {
    // Every request is handled, even while an earlier one is still in progress.
    yield* takeEvery(openUrl, safely(handleOpenUrl))
  })
  yield* spawn(watchAppState)
  // A newer state cancels the handling of the one before, so a quick change away from the app
  // stops work that is still waiting.
  yield* takeLatest(setAppState, safely(handleSetAppState))
  yield* spawn(function* watchSuccesses() {
    // Both kinds of success share one watcher: a second success replaces a check still under way
    // instead of running beside it.
    yield* takeLatest([sendPaymentSuccess, swapSuccess], safely(requestInAppReview))
  })
}
