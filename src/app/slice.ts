/*
 * Keeps the app-wide state: the lock, foreground and background, settings, device abilities,
 * remote configuration and links that wait to be opened. Actions are declared elsewhere and
 * handled here in one reducer, whose cases write to an Immer draft rather than to the real state.
 * After a restart the rehydrate case corrects the restored values that must not carry over, namely
 * the lock and most waiting links. System state changes go through foregroundState, which also
 * decides when the time of leaving is noted.
 */
import { createSlice } from '@reduxjs/toolkit'
import { Platform } from 'react-native'
import {
  activeScreenChanged,
  androidMobileServicesAvailabilityChecked,
  appLock,
  appUnlock,
  deepLinkDeferred,
  hapticFeedbackSet,
  inAppReviewRequested,
  inviteLinkConsumed,
  notificationSpotlightSeen,
  openDeepLink,
  optMultichainBeta,
  phoneNumberRevoked,
  phoneNumberVerificationCompleted,
  pushNotificationsPermissionChanged,
  setAnalyticsEnabled,
  setAppState,
  setLoggedIn,
  setRequirePinOnAppOpen,
  setSessionId,
  setSupportedBiometryType,
  toggleHideBalances,
  updateRemoteConfigValues,
} from 'src/app/actions'
import { AppState, MultichainBetaStatus, type PendingDeepLink } from 'src/app/types'
import { DEEP_LINK_URL_SCHEME, UNIVERSAL_LINK_ORIGIN } from 'src/config'
import { REMOTE_CONFIG_VALUES_DEFAULTS } from 'src/firebase/remoteConfigValuesDefaults'
import type { RemoteConfigValues } from 'src/firebase/types'
import { Screens } from 'src/navigator/Screens'
import type { BiometryType } from 'src/platform/BiometryType'
import { rehydrate } from 'src/store/rehydrate'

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
  phoneNumberVerified: boolean
  analyticsEnabled: boolean
  requirePinOnAppOpen: boolean
  appState: AppState
  /**
   * A stored value doesn't survive a restart, as the rehydrate case overwrites it from
   * requirePinOnAppOpen.
   */
  locked: boolean
  /**
   * 0 until the app first leaves the foreground. Coming back doesn't reset it, so the length of
   * the absence can still be worked out afterwards.
   */
  lastTimeBackgrounded: number
  sessionId: string
  /** The deepest route that shows. */
  activeScreen: Screens
  /** Unset until the device has been asked, and when it couldn't tell. Android only. */
  googleMobileServicesAvailable?: boolean
  huaweiMobileServicesAvailable?: boolean
  supportedBiometryType: BiometryType | null
  inviterAddress: string | null
  hapticFeedbackEnabled: boolean
  /**
   * Null until the app itself has asked for the permission.
   */
  pushNotificationRequestedUnixTime: number | null
  pushNotificationsEnabled: boolean
  inAppReviewLastInteractionTimestamp: number | null
  showNotificationSpotlight: boolean
  hideBalances: boolean
  multichainBetaStatus: MultichainBetaStatus
  /** Oldest first. */
  pendingDeepLinks: PendingDeepLink[]
}

/**
 * Remote fields start from the shared defaults, so the app has usable values before any
 * configuration arrives. Two of those defaults are strings and are converted here: the network
 * errors are split at commas, so "a,b" becomes ["a", "b"] with no trimming of spaces, and celoNews
 * is parsed as JSON. Malformed JSON there would throw as soon as this module loads.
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

export const { reducer } = createSlice({
  name: 'app',
  initialState,
  reducers: {},
  // The cases may assign to the state directly because Redux Toolkit runs them on an Immer draft.
  // An action without a case leaves the state as it is, by reference.
  extraReducers: (builder) =>
    builder
      .addCase(rehydrate, (state) => {
        // An app that asks for the PIN on opening starts locked, however it was left.
        state.locked = state.requirePinOnAppOpen
        // The action's payload isn't read, so the stored values must already be in the state when
        // this case runs. The template string turns a url of another type into text, so a
        // malformed stored entry is dropped instead of throwing on startsWith.
        state.pendingDeepLinks = state.pendingDeepLinks.filter(({ url }) =>
          persistentLinkPrefixes.some((prefix) => `${url}`.startsWith(prefix))
        )
      })
      .addCase(setAppState, (state, { payload }) => {
        // Merges only the keys that come back. "active" therefore keeps the noted time, and an
        // unknown system state changes nothing.
        Object.assign(state, foregroundState(payload.state))
      })
      .addCase(setLoggedIn, (state, { payload }) => {
        state.loggedIn = payload.loggedIn
      })
      .addCase(setAnalyticsEnabled, (state, { payload }) => {
        state.analyticsEnabled = payload.enabled
      })
      .addCase(setRequirePinOnAppOpen, (state, { payload }) => {
        // Changes the setting alone. The lock stays as it is until the next lock, unlock or
        // restart.
        state.requirePinOnAppOpen = payload.enabled
      })
      .addCase(appLock, (state) => {
        state.locked = true
      })
      .addCase(appUnlock, (state) => {
        state.locked = false
      })
      .addCase(setSessionId, (state, { payload }) => {
        state.sessionId = payload.sessionId
      })
      .addCase(updateRemoteConfigValues, (state, { payload }) => {
        // Copies the listed fields and ignores the rest of the payload. Each listed field is
        // overwritten, even with undefined, so the payload has to hold all of them and not just
        // those that changed. Object.assign is used since TypeScript can't match the type of
        // state[field] to that of the value while field is a union of names.
        for (const field of remoteConfigFields) {
          Object.assign(state, { [field]: payload.configValues[field] })
        }
      })
      .addCase(activeScreenChanged, (state, { payload }) => {
        state.activeScreen = payload.activeScreen
      })
      .addCase(androidMobileServicesAvailabilityChecked, (state, { payload }) => {
        state.googleMobileServicesAvailable = payload.googleIsAvailable
        state.huaweiMobileServicesAvailable = payload.huaweiIsAvailable
      })
      .addCase(setSupportedBiometryType, (state, { payload }) => {
        state.supportedBiometryType = payload.supportedBiometryType
      })
      .addCase(phoneNumberVerificationCompleted, (state) => {
        state.phoneNumberVerified = true
      })
      .addCase(phoneNumberRevoked, (state) => {
        state.phoneNumberVerified = false
      })
      .addCase(inviteLinkConsumed, (state, { payload }) => {
        // The latest link wins: an inviter noted earlier is replaced.
        state.inviterAddress = payload.inviterAddress
      })
      .addCase(hapticFeedbackSet, (state, { payload }) => {
        state.hapticFeedbackEnabled = payload.hapticFeedbackEnabled
      })
      .addCase(notificationSpotlightSeen, (state) => {
        state.showNotificationSpotlight = false
      })
      .addCase(pushNotificationsPermissionChanged, (state, { payload }) => {
        state.pushNotificationsEnabled = payload.enabled
        // When the permission changes without a request from the app, the time of the last request
        // is kept.
        if (payload.requestedInApp) state.pushNotificationRequestedUnixTime = Date.now()
      })
      .addCase(inAppReviewRequested, (state, { payload }) => {
        // The time comes with the action here, instead of being read from the clock.
        state.inAppReviewLastInteractionTimestamp = payload.inAppReviewLastInteractionTimestamp
      })
      .addCase(toggleHideBalances, (state) => {
        state.hideBalances = !state.hideBalances
      })
      .addCase(optMultichainBeta, (state, { payload }) => {
        // Either answer replaces NotSeen, and no case goes back to it.
        state.multichainBetaStatus = payload.optedIn
          ? MultichainBetaStatus.OptedIn
          : MultichainBetaStatus.OptedOut
      })
      .addCase(deepLinkDeferred, (state, { payload }) => {
        // Appending keeps the oldest link at index 0, which is where pendingDeepLinkSelector
        // reads. Duplicates aren't checked for, so a link that is deferred twice waits twice.
        state.pendingDeepLinks.push({
          url: payload.deepLink,
          isSecureOrigin: payload.isSecureOrigin,
        })
      })
      .addCase(openDeepLink, (state, { payload }) => {
        // Compares the url alone, so copies go whatever their isSecureOrigin says. If they stayed,
        // a link that had been opened would come up again. A link that never waited removes
        // nothing.
        state.pendingDeepLinks = state.pendingDeepLinks.filter(
          ({ url }) => url !== payload.deepLink
        )
      }),
})

/**
 * Translates the system's name for the app's state into the fields to merge. On iOS, "inactive" at
 * 1000 followed by "background" at 1500 leaves the time at 1000, the moment the user began to
 * leave. Elsewhere "background" notes the time itself, since no "inactive" may have come before
 * it.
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
    case 'active':
      return { appState: AppState.Active }
    // Other names are ignored, so the last known state and time stay in force.
    default:
      return {}
  }
}
