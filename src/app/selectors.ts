/*
 * Reads single values of the app slice out of the store, so that callers needn't know how the
 * state is laid out. Nearly all of these functions hand back the stored value as it is, and cost
 * no more than a property access. Three derive something: whether the PIN pad shows, the
 * WalletConnect versions as an object, and the head of the queue of waiting links. Nothing here
 * changes the state; the reducer in src/app/slice.ts does that.
 */
import { createSelector } from '@reduxjs/toolkit'
import { Screens } from 'src/navigator/Screens'
import type { StoreState } from 'src/store/StoreState'

export const getRequirePinOnAppOpen = (state: StoreState) => state.app.requirePinOnAppOpen
export const appStateSelector = (state: StoreState) => state.app.appState
export const getAppLocked = (state: StoreState) => state.app.locked
/**
 * On a screen of its own or on the lock. A toast would lie over the pad's keys, so it waits until the PIN is in.
 */
export const isPinPadShownSelector = ({ app }: StoreState) =>
  app.locked || [Screens.PincodeEnter, Screens.PincodeSet].includes(app.activeScreen)
export const analyticsEnabledSelector = (state: StoreState) => state.app.analyticsEnabled
/**
 * In milliseconds since the epoch. It is 0 until the app first leaves the foreground, so a
 * difference from the current time means nothing before then.
 */
export const getLastTimeBackgrounded = (state: StoreState) => state.app.lastTimeBackgrounded
export const sessionIdSelector = (state: StoreState) => state.app.sessionId
/**
 * Memoized because the result is an object. A plain selector would build a new one on each call,
 * and a component comparing by reference would render again after unrelated actions. Here the same
 * object comes back until the flag itself changes. A missing app state or flag counts as false.
 */
export const walletConnectEnabledSelector = createSelector(
  (state: StoreState) => state.app?.walletConnectV2Enabled ?? false,
  (v2) => ({ v2 })
)
export const logPhoneNumberTypeEnabledSelector = (state: StoreState) =>
  state.app.logPhoneNumberTypeEnabled
export const googleMobileServicesAvailableSelector = (state: StoreState) =>
  state.app.googleMobileServicesAvailable
export const huaweiMobileServicesAvailableSelector = (state: StoreState) =>
  state.app.huaweiMobileServicesAvailable
export const sentryTracesSampleRateSelector = (state: StoreState) =>
  state.app.sentryTracesSampleRate
export const sentryNetworkErrorsSelector = (state: StoreState) => state.app.sentryNetworkErrors
export const supportedBiometryTypeSelector = (state: StoreState) => state.app.supportedBiometryType
export const fiatConnectCashInEnabledSelector = (state: StoreState) =>
  state.app.fiatConnectCashInEnabled
export const fiatConnectCashOutEnabledSelector = (state: StoreState) =>
  state.app.fiatConnectCashOutEnabled
export const coinbasePayEnabledSelector = (state: StoreState) => state.app.coinbasePayEnabled
export const maxSwapSlippagePercentageSelector = (state: StoreState) =>
  state.app.maxSwapSlippagePercentage
export const phoneNumberVerifiedSelector = (state: StoreState) => state.app.phoneNumberVerified
export const inviterAddressSelector = (state: StoreState) => state.app.inviterAddress
export const networkTimeoutSecondsSelector = (state: StoreState) => state.app.networkTimeoutSeconds
export const celoNewsConfigSelector = (state: StoreState) => state.app.celoNews
export const hapticFeedbackEnabledSelector = (state: StoreState) => state.app.hapticFeedbackEnabled
export const pushNotificationsEnabledSelector = (state: StoreState) =>
  state.app.pushNotificationsEnabled
/**
 * Null until the permission has been requested from within the app; a change made elsewhere
 * doesn't set it.
 */
export const pushNotificationRequestedUnixTimeSelector = (state: StoreState) =>
  state.app.pushNotificationRequestedUnixTime
export const inAppReviewLastInteractionTimestampSelector = (state: StoreState) =>
  state.app.inAppReviewLastInteractionTimestamp
export const showNotificationSpotlightSelector = (state: StoreState) =>
  state.app.showNotificationSpotlight
export const hideWalletBalancesSelector = (state: StoreState) => state.app.hideBalances
export const multichainBetaStatusSelector = (state: StoreState) => state.app.multichainBetaStatus
/** The link that has waited longest. */
export const pendingDeepLinkSelector = (state: StoreState) => state.app.pendingDeepLinks[0] ?? null
