/*
 * Fixes at compile time which properties go with which keyless backup event; it holds types alone,
 * so nothing here runs. The interface maps events to the shape of their properties, most often the
 * Road, so that set-up and restore, onboarding and settings can be told apart. LeaveEvent narrows
 * the events to those a step's header may be given, and stepHeader relies on them sharing that
 * shape.
 */
import type { KeylessBackupEvents as Events } from 'src/analytics/Events'
import type { KeylessBackupStatus, Road } from 'src/keylessBackup/types'

/**
 * An event typed undefined carries no properties.
 */
export interface KeylessBackupEventProperties {
  [Events.wallet_security_primer_get_started]: undefined
  /**
   * The provider is the connection the user picked, which useSignIn adds to the road.
   */
  [Events.cab_sign_in_start]: Road & { provider: string }
  [Events.cab_sign_in_success]: Road & { provider: string }
  [Events.cab_sign_in_another_way]: Road
  [Events.cab_sign_in_with_email_screen_cancel]: Road
  [Events.cab_sign_in_with_email_screen_skip]: Road
  [Events.cab_intro_continue]: Road
  /**
   * Members of LeaveEvent must keep the plain Road, since stepHeader hands the same road to
   * whichever of them it is given.
   */
  [Events.cab_enter_phone_number_back]: Road
  [Events.cab_enter_phone_number_continue]: Road
  [Events.cab_enter_phone_number_cancel]: Road
  [Events.cab_enter_phone_code_back]: Road
  [Events.cab_enter_phone_code_cancel]: Road
  /**
   * Tracked at each run of the SMS request, so a repeated request counts as another start.
   */
  [Events.cab_issue_sms_code_start]: Road
  [Events.cab_issue_sms_code_success]: Road
  [Events.cab_issue_sms_code_error]: Road
  /**
   * Not tracked while the code is empty or the SMS request is still loading, so starts count real
   * exchanges.
   */
  [Events.cab_issue_app_keyshare_start]: Road
  [Events.cab_issue_app_keyshare_success]: Road
  [Events.cab_issue_app_keyshare_error]: Road
  [Events.cab_phone_verification_help]: Road
  [Events.cab_phone_verification_help_skip]: Road
  [Events.cab_phone_verification_help_go_back]: Road
  [Events.cab_phone_verification_help_use_phrase]: Road
  [Events.cab_handle_keyless_backup_success]: Road
  [Events.cab_handle_keyless_backup_failed]: Road
  [Events.cab_post_encrypted_mnemonic_failed]: { backupAlreadyExists: boolean }
  /**
   * The shape hashKeyshares returns: hashes only, never the shares.
   */
  [Events.cab_setup_hashed_keyshares]: { hashedKeysharePhone: string; hashedKeyshareEmail: string }
  [Events.cab_progress_completed_continue]: Pick<Road, 'origin'>
  [Events.cab_progress_failed_manual]: Pick<Road, 'origin'>
  [Events.cab_restore_failed_try_again]: { keylessBackupStatus: KeylessBackupStatus }
  [Events.cab_restore_failed_create_new_wallet]: { keylessBackupStatus: KeylessBackupStatus }
  [Events.cab_setup_recovery_phrase]: undefined
  /**
   * Tracked once the saga gives up, so up to three tries make one event.
   */
  [Events.cab_get_torus_keyshare_failed]: undefined
  [Events.cab_torus_keyshare_timeout]: undefined
  [Events.cab_progress_failed_later]: undefined
  [Events.cab_progress_failed_skip_onboarding]: undefined
  [Events.cab_restore_mnemonic_not_found]: undefined
  [Events.cab_restore_zero_balance_accept]: undefined
  [Events.cab_restore_zero_balance_bail]: undefined
  [Events.cab_restore_completed_continue]: undefined
  [Events.cab_restore_failed_help]: undefined
}

/** The events by which the headers' buttons tell that the user leaves a step. */
export type LeaveEvent =
  | Events.cab_sign_in_with_email_screen_cancel
  | Events.cab_enter_phone_number_back
  | Events.cab_enter_phone_number_cancel
  | Events.cab_enter_phone_code_back
  | Events.cab_enter_phone_code_cancel
