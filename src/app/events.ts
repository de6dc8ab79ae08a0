/*
 * Ties the name of an analytics event to the properties that go with it, so that a tracking call
 * typed by this map is checked at compile time. It is a type only and leaves nothing at run time.
 */
import type { AppEvents, InviteEvents, PerformanceEvents } from 'src/analytics/Events'
import type { Failure } from 'src/analytics/types'

export interface AppEventProperties {
  [AppEvents.request_tracking_permission_started]: { currentPermission: string }
  [AppEvents.request_tracking_permission_declined]: { newPermission: string }
  [AppEvents.request_tracking_permission_accepted]: { newPermission: string }
  [AppEvents.app_launched]: {
    deviceHeight: number
    deviceWidth: number
    reactLoadDuration: number
    appLoadDuration: number
    language: string | null
  }
  /**
   * The app saga fills this with the message of the caught error, not with the error object
   * itself.
   */
  [AppEvents.app_state_error]: Failure
  [AppEvents.error_displayed]: Failure
  [AppEvents.error_fallback]: Failure
  [AppEvents.in_app_review_error]: Failure
  /**
   * Undefined stands for a check that threw, which is not the same as a service that answered
   * false.
   */
  [AppEvents.android_mobile_services_checked]: {
    googleIsAvailable: boolean | undefined
    huaweiIsAvailable: boolean | undefined
  }
  [AppEvents.fetch_balance_error]: Failure
  [AppEvents.state_no_matching_keychain_account]: { walletAddress: string }
  [AppEvents.state_keychain_mismatch]: { account?: string }
  [AppEvents.state_store_recovery_success]: { account: string }
  [AppEvents.handle_deeplink]: {
    pathStartsWith: string
    fullPath: string | null
    query: string | null
  }
  [InviteEvents.opened_via_invite_url]: { inviterAddress: string }
  [AppEvents.push_notification_opened]: { id?: string; state: string; type?: string }
  [AppEvents.push_notifications_permission_changed]: { enabled: boolean }
  [PerformanceEvents.state_store_size]: { size: number }
}
