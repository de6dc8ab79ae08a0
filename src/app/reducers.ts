/*
 * Keeps the app's own part of the store: lock and foreground, permissions, the user's settings,
 * some remote configuration and the links that wait. A handled action gives a copy of the state
 * with a few fields replaced. Stored state is laid over the current one at rehydration, after
 * which the fields that belong to a single run are reset. The time noted on leaving the foreground
 * is what the app saga later compares with the clock to decide about locking. Some cases read the
 * clock themselves, so replaying the same actions gives other times.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import { Platform } from 'react-native'
import { Actions, type ActionTypes } from 'src/app/actions'
import {
  AppState,
  type BiometryType,
  MultichainBetaStatus,
  type PendingDeepLink,
} from 'src/app/types'
import { DEEP_LINK_URL_SCHEME, UNIVERSAL_LINK_ORIGIN } from 'src/config'
import { REMOTE_CONFIG_VALUES_DEFAULTS } from 'src/firebase/remoteConfigValuesDefaults'
import type { RemoteConfigValues } from 'src/firebase/types'
import { Screens } from 'src/navigator/Screens'
import { getRehydratePayload, REHYDRATE, type RehydrateAction } from 'src/store/rehydrate'

/** The remote configuration that the app keeps here; other slices keep the rest. */
const remoteConfigFields = [
  'celoEducationUri',
  'walletConnectV2Enabled',
  'logPhoneNumberTypeEnabled',
  'pincodeUseExpandedBlocklist',
  'sentryTracesSampleRate',
  'sentryNetworkErrors',
  'fiatConnectCashInEnabled',
  'fiatConnectCashOutEnabled',
  'coinbasePayEnabled',
  'showSwapMenuInDrawerMenu',
  'maxSwapSlippagePercentage',
  'networkTimeoutSeconds',
  'celoNews',
] as const satisfies (keyof RemoteConfigValues)[]

/** All times are in milliseconds since the epoch. */
export interface AppSliceState
  extends Pick<RemoteConfigValues, (typeof remoteConfigFields)[number]> {
  loggedIn: boolean
  /**
   * Verification sets it and revocation clears it; the number itself is not kept in this slice.
   */
  phoneNumberVerified: boolean
  analyticsEnabled: boolean
  requirePinOnAppOpen: boolean
  appState: AppState
  /**
   * Follows the lock and unlock actions while the app runs, but the PIN setting when stored state
   * comes in.
   */
  locked: boolean
  /**
   * Stays 0 until the app has left the foreground once. Measured from there the absence spans
   * decades, so with the PIN setting on, a first "active" would lock the app.
   */
  lastTimeBackgrounded: number
  /**
   * Belongs to one run: rehydration empties it, whatever was stored.
   */
  sessionId: string
  /** The deepest route that shows. */
  activeScreen: Screens
  /** Unset until the device has been asked, and when it couldn't tell. Android only. */
  googleMobileServicesAvailable?: boolean
  /**
   * Undefined means the same here as for Google's services above.
   */
  huaweiMobileServicesAvailable?: boolean
  supportedBiometryType: BiometryType | null
  inviterAddress: string | null
  hapticFeedbackEnabled: boolean
  /**
   * Moves only when the app itself asked for the permission; null until then.
   */
  pushNotificationRequestedUnixTime: number | null
  pushNotificationsEnabled: boolean
  /**
   * Null until a request has gone through. A failed one leaves it as it was, so the next success
   * may ask again.
   */
  inAppReviewLastInteractionTimestamp: number | null
  showNotificationSpotlight: boolean
  hideBalances: boolean
  multichainBetaStatus: MultichainBetaStatus
  /** Oldest first. */
  pendingDeepLinks: PendingDeepLink[]
}

/**
 * Holds the values for a first start, and for fields that an older stored state doesn't have yet.
 * Two defaults arrive as text and are turned into the shape the state uses: the network errors are
 * split at commas and the news settings parsed as JSON. Text that isn't valid JSON would throw
 * while this module loads.
 */
const initialState: AppSliceState = {
  loggedIn: false,
  phoneNumberVerified: false,
  analyticsEnabled: true,
  requirePinOnAppOpen: false,
  appState: AppState.Active,
  locked: false,
  lastTimeBackgrounded: 0,
  sessionId: '',
  celoEducationUri: null,
  activeScreen: Screens.Main,
  walletConnectV2Enabled: REMOTE_CONFIG_VALUES_DEFAULTS.walletConnectV2Enabled,
  logPhoneNumberTypeEnabled: REMOTE_CONFIG_VALUES_DEFAULTS.logPhoneNumberTypeEnabled,
  pincodeUseExpandedBlocklist: REMOTE_CONFIG_VALUES_DEFAULTS.pincodeUseExpandedBlocklist,
  sentryTracesSampleRate: REMOTE_CONFIG_VALUES_DEFAULTS.sentryTracesSampleRate,
  sentryNetworkErrors: REMOTE_CONFIG_VALUES_DEFAULTS.sentryNetworkErrors.split(','),
  supportedBiometryType: null,
  fiatConnectCashInEnabled: REMOTE_CONFIG_VALUES_DEFAULTS.fiatConnectCashInEnabled,
  fiatConnectCashOutEnabled: REMOTE_CONFIG_VALUES_DEFAULTS.fiatConnectCashOutEnabled,
  coinbasePayEnabled: REMOTE_CONFIG_VALUES_DEFAULTS.coinbasePayEnabled,
  showSwapMenuInDrawerMenu: REMOTE_CONFIG_VALUES_DEFAULTS.showSwapMenuInDrawerMenu,
  maxSwapSlippagePercentage: REMOTE_CONFIG_VALUES_DEFAULTS.maxSwapSlippagePercentage,
  inviterAddress: null,
  networkTimeoutSeconds: REMOTE_CONFIG_VALUES_DEFAULTS.networkTimeoutSeconds,
  celoNews: JSON.parse(REMOTE_CONFIG_VALUES_DEFAULTS.celoNews),
  hapticFeedbackEnabled: true,
  pushNotificationRequestedUnixTime: null,
  pushNotificationsEnabled: false,
  inAppReviewLastInteractionTimestamp: null,
  showNotificationSpotlight: false,
  hideBalances: false,
  multichainBetaStatus: MultichainBetaStatus.NotSeen,
  pendingDeepLinks: [],
}

/** Links that wait across restarts: a new user may take days to finish the onboarding. */
const persistentLinkPrefixes = [
  ...(UNIVERSAL_LINK_ORIGIN ? [`${UNIVERSAL_LINK_ORIGIN}/share`] : []),
  // Found in the state of earlier versions only. These links carry a key, so they wait in the keychain now.
  `${DEEP_LINK_URL_SCHEME}://wallet/jumpstart`,
]

export function appReducer(
  state: AppSliceState = initialState,
  unknownAction: UnknownAction
): AppSliceState {
  const action = unknownAction as ActionTypes | RehydrateAction
  switch (action.type) {
    // The order of the spreads decides: stored values win over the current ones, and the fields
    // named after them win over both. Of the waiting links only those that start with a persistent
    // prefix are kept; others lasted for the previous run only. A stored state without links gives
    // an empty list, not undefined.
    case REHYDRATE: {
      const stored: Partial<AppSliceState> = getRehydratePayload(action, 'app')
      return {
        ...state,
        ...stored,
        appState: initialState.appState,
        // An app that asks for the PIN on opening starts locked, however it was left.
        locked: stored.requirePinOnAppOpen ?? initialState.locked,
        sessionId: '',
        pendingDeepLinks: (stored.pendingDeepLinks ?? []).filter(({ url }) =>
          persistentLinkPrefixes.some((prefix) => url.startsWith(prefix))
        ),
      }
    }
    case Actions.SET_APP_STATE:
      return { ...state, ...foregroundState(action.state) }
    case Actions.SET_LOGGED_IN:
      return { ...state, loggedIn: action.loggedIn }
    case Actions.SET_ANALYTICS_ENABLED:
      return { ...state, analyticsEnabled: action.enabled }
    case Actions.SET_LOCK_WITH_PIN_ENABLED:
      return { ...state, requirePinOnAppOpen: action.enabled }
    case Actions.LOCK:
      return { ...state, locked: true }
    case Actions.UNLOCK:
      return { ...state, locked: false }
    case Actions.SET_SESSION_ID:
      return { ...state, sessionId: action.sessionId }
    case Actions.UPDATE_REMOTE_CONFIG_VALUES:
      // Copies just the listed fields, so other configuration values never enter this slice. A
      // listed field that configValues lacks becomes undefined instead of keeping its old value,
      // so the action has to carry the whole set.
      return {
        ...state,
        ...(Object.fromEntries(
          remoteConfigFields.map((field) => [field, action.configValues[field]])
        ) as Pick<RemoteConfigValues, (typeof remoteConfigFields)[number]>),
      }
    case Actions.ACTIVE_SCREEN_CHANGED:
      return { ...state, activeScreen: action.activeScreen }
    case Actions.ANDROID_MOBILE_SERVICES_AVAILABILITY_CHECKED:
      return {
        ...state,
        googleMobileServicesAvailable: action.googleIsAvailable,
        huaweiMobileServicesAvailable: action.huaweiIsAvailable,
      }
    case Actions.SET_SUPPORTED_BIOMETRY_TYPE:
      return { ...state, supportedBiometryType: action.supportedBiometryType }
    case Actions.PHONE_NUMBER_VERIFICATION_COMPLETED:
      return { ...state, phoneNumberVerified: true }
    case Actions.PHONE_NUMBER_REVOKED:
      return { ...state, phoneNumberVerified: false }
    case Actions.INVITE_LINK_CONSUMED:
      return { ...state, inviterAddress: action.inviterAddress }
    case Actions.HAPTIC_FEEDBACK_SET:
      return { ...state, hapticFeedbackEnabled: action.hapticFeedbackEnabled }
    case Actions.NOTIFICATION_SPOTLIGHT_SEEN:
      return { ...state, showNotificationSpotlight: false }
    case Actions.PUSH_NOTIFICATIONS_PERMISSION_CHANGED:
      // The permission is updated in either case, while the time of the last request survives a
      // change that the app did not ask for.
      return {
        ...state,
        pushNotificationsEnabled: action.enabled,
        pushNotificationRequestedUnixTime: action.requestedInApp
          ? Date.now()
          : state.pushNotificationRequestedUnixTime,
      }
    case Actions.IN_APP_REVIEW_REQUESTED:
      return {
        ...state,
        inAppReviewLastInteractionTimestamp: action.inAppReviewLastInteractionTimestamp,
      }
    case Actions.TOGGLE_HIDE_BALANCES:
      return { ...state, hideBalances: !state.hideBalances }
    case Actions.OPT_MULTICHAIN_BETA:
      return {
        ...state,
        multichainBetaStatus: action.optedIn
          ? MultichainBetaStatus.OptedIn
          : MultichainBetaStatus.OptedOut,
      }
    case Actions.DEEP_LINK_DEFERRED:
      // Adding at the end keeps the oldest link first. The same link deferred twice is kept twice.
      return {
        ...state,
        pendingDeepLinks: [
          ...state.pendingDeepLinks,
          { url: action.deepLink, isSecureOrigin: action.isSecureOrigin },
        ],
      }
    case Actions.OPEN_DEEP_LINK:
      // Opening a link ends its wait. The comparison is by address alone, so duplicates go
      // together, whatever their origin flag; a link that wasn't waiting changes nothing in the
      // list.
      return {
        ...state,
        pendingDeepLinks: state.pendingDeepLinks.filter(({ url }) => url !== action.deepLink),
      }
    // Actions of other slices and Redux's own first action end here. Returning the same object
    // tells subscribers that nothing has changed.
    default:
      return state
  }
}

/**
 * Gives only the fields to change, so that the caller's spread leaves the noted time alone where
 * it is absent. On iOS, "inactive" at 1,000 and "background" at 1,200 keep 1,000; on Android,
 * "background" at 1,200 notes 1,200.
 */
function foregroundState(
  systemState: string
): Partial<Pick<AppSliceState, 'appState' | 'lastTimeBackgrounded'>> {
  switch (systemState) {
    case 'background':
      // iOS always passes through "inactive", which has noted the time already.
      return Platform.OS === 'ios'
        ? { appState: AppState.Background }
        : { appState: AppState.Background, lastTimeBackgrounded: Date.now() }
    case 'inactive':
      return { appState: AppState.Inactive, lastTimeBackgrounded: Date.now() }
    // The noted time must stay: the saga runs after this reducer and still needs it to work out
    // how long the app was away.
    case 'active':
      return { appState: AppState.Active }
    // An unknown word from the system leaves both fields as they are.
    default:
      return {}
  }
}
