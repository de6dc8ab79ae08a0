import type { BiometryType } from 'src/app/types'
import type { RemoteConfigValues } from 'src/firebase/types'
import type { Screens } from 'src/navigator/Screens'

export enum Actions {
  SET_APP_STATE = 'APP/SET_APP_STATE',
  SET_LOGGED_IN = 'APP/SET_LOGGED_IN',
  SET_SUPPORTED_BIOMETRY_TYPE = 'APP/SET_SUPPORTED_BIOMETRY_TYPE',
  OPEN_DEEP_LINK = 'APP/OPEN_DEEP_LINK',
  DEEP_LINK_DEFERRED = 'APP/DEEP_LINK_DEFERRED',
  SET_ANALYTICS_ENABLED = 'APP/SET_ANALYTICS_ENABLED',
  SET_LOCK_WITH_PIN_ENABLED = 'APP/SET_LOCK_WITH_PIN_ENABLED',
  LOCK = 'APP/LOCK',
  UNLOCK = 'APP/UNLOCK',
  SET_SESSION_ID = 'SET_SESSION_ID',
  OPEN_URL = 'APP/OPEN_URL',
  UPDATE_REMOTE_CONFIG_VALUES = 'APP/UPDATE_REMOTE_CONFIG_VALUES',
  ACTIVE_SCREEN_CHANGED = 'APP/ACTIVE_SCREEN_CHANGED',
  APP_MOUNTED = 'APP/APP_MOUNTED',
  APP_UNMOUNTED = 'APP/APP_UNMOUNTED',
  ANDROID_MOBILE_SERVICES_AVAILABILITY_CHECKED = 'APP/ANDROID_MOBILE_SERVICES_AVAILABILITY_CHECKED',
  PHONE_NUMBER_VERIFICATION_COMPLETED = 'APP/PHONE_NUMBER_VERIFICATION_COMPLETED',
  PHONE_NUMBER_REVOKED = 'APP/PHONE_NUMBER_REVOKED',
  INVITE_LINK_CONSUMED = 'APP/INVITE_LINK_CONSUMED',
  HAPTIC_FEEDBACK_SET = 'APP/HAPTIC_FEEDBACK_SET',
  PUSH_NOTIFICATIONS_PERMISSION_CHANGED = 'APP/PUSH_NOTIFICATIONS_PERMISSION_CHANGED',
  IN_APP_REVIEW_REQUESTED = 'APP/IN_APP_REVIEW_REQUESTED',
  NOTIFICATION_SPOTLIGHT_SEEN = 'APP/NOTIFICATION_SPOTLIGHT_SEEN',
  TOGGLE_HIDE_BALANCES = 'APP/TOGGLE_HIDE_BALANCES',
  OPT_MULTICHAIN_BETA = 'APP/OPT_MULTICHAIN_BETA',
}

/** @param state the operating system's word: "active", "background" or "inactive". */
export const setAppState = (state: string) => ({ type: Actions.SET_APP_STATE as const, state })

export const setLoggedIn = (loggedIn: boolean) => ({
  type: Actions.SET_LOGGED_IN as const,
  loggedIn,
})

export const setSupportedBiometryType = (supportedBiometryType: BiometryType | null) => ({
  type: Actions.SET_SUPPORTED_BIOMETRY_TYPE as const,
  supportedBiometryType,
})

export const openDeepLink = (deepLink: string, isSecureOrigin = false) => ({
  type: Actions.OPEN_DEEP_LINK as const,
  deepLink,
  isSecureOrigin,
})

/** Keeps a link until the wallet is ready for it. The link is stored: it must not carry a secret. */
export const deepLinkDeferred = (deepLink: string, isSecureOrigin: boolean) => ({
  type: Actions.DEEP_LINK_DEFERRED as const,
  deepLink,
  isSecureOrigin,
})

export const setAnalyticsEnabled = (enabled: boolean) => ({
  type: Actions.SET_ANALYTICS_ENABLED as const,
  enabled,
})

export const setRequirePinOnAppOpen = (enabled: boolean) => ({
  type: Actions.SET_LOCK_WITH_PIN_ENABLED as const,
  enabled,
})

export const appLock = () => ({ type: Actions.LOCK as const })

export const appUnlock = () => ({ type: Actions.UNLOCK as const })

export const setSessionId = (sessionId: string) => ({
  type: Actions.SET_SESSION_ID as const,
  sessionId,
})

/** Opens a link of the app, a web page in the in-app browser, or anything else outside the app. */
export const openUrl = (url: string, openExternal = false, isSecureOrigin = false) => ({
  type: Actions.OPEN_URL as const,
  url,
  openExternal,
  isSecureOrigin,
})

export const updateRemoteConfigValues = (configValues: RemoteConfigValues) => ({
  type: Actions.UPDATE_REMOTE_CONFIG_VALUES as const,
  configValues,
})

export const activeScreenChanged = (activeScreen: Screens) => ({
  type: Actions.ACTIVE_SCREEN_CHANGED as const,
  activeScreen,
})

export const appMounted = () => ({ type: Actions.APP_MOUNTED as const })

export const appUnmounted = () => ({ type: Actions.APP_UNMOUNTED as const })

/** @param googleIsAvailable undefined when the device couldn't tell; the same holds for Huawei's. */
export const androidMobileServicesAvailabilityChecked = (
  googleIsAvailable: boolean | undefined,
  huaweiIsAvailable: boolean | undefined
) => ({
  type: Actions.ANDROID_MOBILE_SERVICES_AVAILABILITY_CHECKED as const,
  googleIsAvailable,
  huaweiIsAvailable,
})

/** @param countryCode the calling code, such as "+49". */
export const phoneNumberVerificationCompleted = (
  e164PhoneNumber: string,
  countryCode: string | null
) => ({
  type: Actions.PHONE_NUMBER_VERIFICATION_COMPLETED as const,
  e164PhoneNumber,
  countryCode,
})

export const phoneNumberRevoked = (e164PhoneNumber: string) => ({
  type: Actions.PHONE_NUMBER_REVOKED as const,
  e164PhoneNumber,
})

export const inviteLinkConsumed = (inviterAddress: string) => ({
  type: Actions.INVITE_LINK_CONSUMED as const,
  inviterAddress,
})

export const hapticFeedbackSet = (hapticFeedbackEnabled: boolean) => ({
  type: Actions.HAPTIC_FEEDBACK_SET as const,
  hapticFeedbackEnabled,
})

export const pushNotificationsPermissionChanged = (enabled: boolean, requestedInApp: boolean) => ({
  type: Actions.PUSH_NOTIFICATIONS_PERMISSION_CHANGED as const,
  enabled,
  requestedInApp,
})

export const inAppReviewRequested = (inAppReviewLastInteractionTimestamp: number) => ({
  type: Actions.IN_APP_REVIEW_REQUESTED as const,
  inAppReviewLastInteractionTimestamp,
})

export const notificationSpotlightSeen = () => ({
  type: Actions.NOTIFICATION_SPOTLIGHT_SEEN as const,
})

export const toggleHideBalances = () => ({ type: Actions.TOGGLE_HIDE_BALANCES as const })

export const optMultichainBeta = (optedIn: boolean) => ({
  type: Actions.OPT_MULTICHAIN_BETA as const,
  optedIn,
})

export type ActionTypes = ReturnType<
  | typeof setAppState
  | typeof setLoggedIn
  | typeof setSupportedBiometryType
  | typeof openDeepLink
  | typeof deepLinkDeferred
  | typeof setAnalyticsEnabled
  | typeof setRequirePinOnAppOpen
  | typeof appLock
  | typeof appUnlock
  | typeof setSessionId
  | typeof openUrl
  | typeof updateRemoteConfigValues
  | typeof activeScreenChanged
  | typeof appMounted
  | typeof appUnmounted
  | typeof androidMobileServicesAvailabilityChecked
  | typeof phoneNumberVerificationCompleted
  | typeof phoneNumberRevoked
  | typeof inviteLinkConsumed
  | typeof hapticFeedbackSet
  | typeof pushNotificationsPermissionChanged
  | typeof inAppReviewRequested
  | typeof notificationSpotlightSeen
  | typeof toggleHideBalances
  | typeof optMultichainBeta
>
