/*
 * Defines the actions that ask for something in the app or report that it has happened. Where a
 * creator takes arguments, it is given positional values and packs them into a payload with named
 * fields, which the sagas take apart by name. The creators double as patterns for takeEvery and
 * takeLatest, because turning one into a string gives its type. Two of them with the same type
 * string would therefore wake the same watchers.
 */
import { createAction } from '@reduxjs/toolkit'
import type { RemoteConfigValues } from 'src/firebase/types'
import type { Screens } from 'src/navigator/Screens'
import type { BiometryType } from 'src/platform/BiometryType'

/** @param state the operating system's word: "active", "background" or "inactive". */
export const setAppState = createAction('APP/SET_APP_STATE', (state: string) => ({
  payload: { state },
}))

export const setLoggedIn = createAction('APP/SET_LOGGED_IN', (loggedIn: boolean) => ({
  payload: { loggedIn },
}))

export const setSupportedBiometryType = createAction(
  'APP/SET_SUPPORTED_BIOMETRY_TYPE',
  (supportedBiometryType: BiometryType | null) => ({ payload: { supportedBiometryType } })
)

/**
 * A caller that leaves out isSecureOrigin gets false, so a link counts as coming from a secure
 * origin only when somebody says so. The handler of openUrl passes its own flag on to this action
 * unchanged.
 */
export const openDeepLink = createAction(
  'APP/OPEN_DEEP_LINK',
  (deepLink: string, isSecureOrigin = false) => ({ payload: { deepLink, isSecureOrigin } })
)

/** Keeps a link until the wallet is ready for it. The link is stored: it must not carry a secret. */
export const deepLinkDeferred = createAction(
  'APP/DEEP_LINK_DEFERRED',
  (deepLink: string, isSecureOrigin: boolean) => ({ payload: { deepLink, isSecureOrigin } })
)

export const setAnalyticsEnabled = createAction(
  'APP/SET_ANALYTICS_ENABLED',
  (enabled: boolean) => ({ payload: { enabled } })
)

export const setRequirePinOnAppOpen = createAction(
  'APP/SET_LOCK_WITH_PIN_ENABLED',
  (enabled: boolean) => ({ payload: { enabled } })
)

export const appLock = createAction('APP/LOCK')

export const appUnlock = createAction('APP/UNLOCK')

/**
 * This type lacks the APP/ prefix of its neighbours, so a filter on that prefix passes it by.
 */
export const setSessionId = createAction('SET_SESSION_ID', (sessionId: string) => ({
  payload: { sessionId },
}))

/** Opens a link of the app, a web page in the in-app browser, or anything else outside the app. */
export const openUrl = createAction(
  'APP/OPEN_URL',
  (url: string, openExternal = false, isSecureOrigin = false) => ({
    payload: { url, openExternal, isSecureOrigin },
  })
)

export const updateRemoteConfigValues = createAction(
  'APP/UPDATE_REMOTE_CONFIG_VALUES',
  (configValues: RemoteConfigValues) => ({ payload: { configValues } })
)

export const activeScreenChanged = createAction(
  'APP/ACTIVE_SCREEN_CHANGED',
  (activeScreen: Screens) => ({ payload: { activeScreen } })
)

export const appMounted = createAction('APP/APP_MOUNTED')

export const appUnmounted = createAction('APP/APP_UNMOUNTED')

/** @param googleIsAvailable undefined when the device couldn't tell; the same holds for Huawei's. */
export const androidMobileServicesAvailabilityChecked = createAction(
  'APP/ANDROID_MOBILE_SERVICES_AVAILABILITY_CHECKED',
  (googleIsAvailable: boolean | undefined, huaweiIsAvailable: boolean | undefined) => ({
    payload: { googleIsAvailable, huaweiIsAvailable },
  })
)

/** @param countryCode the calling code, such as "+49". */
export const phoneNumberVerificationCompleted = createAction(
  'APP/PHONE_NUMBER_VERIFICATION_COMPLETED',
  (e164PhoneNumber: string, countryCode: string | null) => ({
    payload: { e164PhoneNumber, countryCode },
  })
)

export const phoneNumberRevoked = createAction(
  'APP/PHONE_NUMBER_REVOKED',
  (e164PhoneNumber: string) => ({ payload: { e164PhoneNumber } })
)

export const inviteLinkConsumed = createAction(
  'APP/INVITE_LINK_CONSUMED',
  (inviterAddress: string) => ({ payload: { inviterAddress } })
)

export const hapticFeedbackSet = createAction(
  'APP/HAPTIC_FEEDBACK_SET',
  (hapticFeedbackEnabled: boolean) => ({ payload: { hapticFeedbackEnabled } })
)

/**
 * requestedInApp separates an answer to the app's own question from a change noticed in another
 * way. Only the former moves the time of the last request in the state.
 */
export const pushNotificationsPermissionChanged = createAction(
  'APP/PUSH_NOTIFICATIONS_PERMISSION_CHANGED',
  (enabled: boolean, requestedInApp: boolean) => ({ payload: { enabled, requestedInApp } })
)

/**
 * The time comes from the caller, which has just measured the interval since the last request with
 * it, so check and record share one moment.
 */
export const inAppReviewRequested = createAction(
  'APP/IN_APP_REVIEW_REQUESTED',
  (inAppReviewLastInteractionTimestamp: number) => ({
    payload: { inAppReviewLastInteractionTimestamp },
  })
)

export const notificationSpotlightSeen = createAction('APP/NOTIFICATION_SPOTLIGHT_SEEN')

/**
 * Flips the setting instead of carrying a value, so dispatching it twice restores what was there.
 */
export const toggleHideBalances = createAction('APP/TOGGLE_HIDE_BALANCES')

/**
 * False is an answer too: it is kept as opted out, which differs from not having seen the offer.
 */
export const optMultichainBeta = createAction('APP/OPT_MULTICHAIN_BETA', (optedIn: boolean) => ({
  payload: { optedIn },
}))
