/**
 * Every analytics event of the app. The services see exactly these texts, so a name is never changed:
 * add a new one instead. At most 40 characters; no name in two groups. This file imports nothing.
 */

export enum AppEvents {
  /**
   * Each member writes its text out because a string enum has no default: a member without a value
   * after a string one doesn't compile. Only the text on the right is handed to the client, so
   * renaming a key changes nothing for the services, while editing the text starts a new event
   * there.
   */
  app_launched = 'app_launched',
  app_state_error = 'app_state_error',
  /**
   * Code that is already handling a failure can track without a guard for the sending: track
   * returns without waiting for the client, and what goes wrong while the common properties are
   * built or the client works is caught and logged.
   */
  error_displayed = 'error_displayed',
  error_fallback = 'error_fallback',
  user_restart = 'user_restart',
  /**
   * A filter by prefix on this text takes in fetch_balance_error as well; an exact match is needed
   * to count this event alone.
   */
  fetch_balance = 'fetch_balance',
  fetch_balance_error = 'fetch_balance_error',
  state_keychain_mismatch = 'state_keychain_mismatch',
  state_store_recovery_success = 'state_store_recovery_success',
  state_no_matching_keychain_account = 'state_no_matching_keychain_account',
  push_notification_opened = 'push_notification_opened',
  push_notifications_permission_changed = 'push_notifications_permission_changed',
  android_mobile_services_checked = 'android_mobile_services_checked',
  /**
   * AppAnalytics tracks this right before it asks for the permission. Its currentPermission is
   * 'denied' whenever it is sent from there, since any other status ends that function first, as
   * does an end-to-end test run.
   */
  request_tracking_permission_started = 'request_tracking_permission_started',
  /**
   * The answer to the request is compared with 'granted' alone, and whatever else comes back is
   * recorded under this name. The property newPermission keeps the answer itself, so a refusal can
   * still be told from other outcomes.
   */
  request_tracking_permission_declined = 'request_tracking_permission_declined',
  /**
   * Tracked for the answer 'granted' and no other. One request leads to this name or to the
   * declined one, not to both.
   */
  request_tracking_permission_accepted = 'request_tracking_permission_accepted',
  account_funded = 'account_funded',
  account_liquidated = 'account_liquidated',
  in_app_review_impression = 'in_app_review_impression',
  in_app_review_error = 'in_app_review_error',
  multichain_beta_opt_in = 'multichain_beta_opt_in',
  multichain_beta_opt_out = 'multichain_beta_opt_out',
  multichain_beta_contact_support = 'multichain_beta_contact_support',
  handle_deeplink = 'handle_deeplink',
}

/**
 * The group exists in the code alone: the client gets the member's text and nothing that says
 * HomeEvents. Moving a member to another group therefore leaves the recorded data as it is, but
 * callers that name the old group stop compiling.
 */
export enum HomeEvents {
  account_circle_tapped = 'account_circle_tapped',
  profile_address_copy = 'profile_address_copy',
  notification_scroll = 'notification_scroll',
  notification_impression = 'notification_impression',
  notification_select = 'notification_select',
  transaction_feed_item_select = 'transaction_feed_item_select',
  transaction_feed_address_copy = 'transaction_feed_address_copy',
  view_token_balances = 'view_token_balances',
  home_action_pressed = 'home_action_pressed',
  notification_bell_pressed = 'notification_bell_pressed',
  notification_center_opened = 'notification_center_opened',
  notification_center_spotlight_dismiss = 'notification_center_spotlight_dismiss',
  hide_balances = 'hide_balances',
  show_balances = 'show_balances',
  nft_celebration_displayed = 'nft_celebration_displayed',
  nft_celebration_animation_displayed = 'nft_celebration_animation_displayed',
  nft_reward_accept = 'nft_reward_accept',
  nft_reward_dismiss = 'nft_reward_dismiss',
}

/**
 * Only some of these names start with settings_, so a report on the whole group can't be built
 * from that prefix. It would leave out the profile_ and change_pin_ names, language_select and the
 * two account removals, among others.
 */
export enum SettingsEvents {
  settings_profile_edit = 'settings_profile_edit',
  profile_generate_name = 'profile_generate_name',
  profile_save = 'profile_save',
  profile_cancel = 'profile_cancel',
  profile_photo_chosen = 'profile_photo_chosen',
  profile_photo_removed = 'profile_photo_removed',
  settings_verify_number = 'settings_verify_number',
  language_select = 'language_select',
  pin_require_on_load = 'pin_require_on_load',
  licenses_view = 'licenses_view',
  tos_view = 'tos_view',
  start_account_removal = 'start_account_removal',
  /**
   * AppAnalytics.reset gives held events up to 5000 ms to be sent and then forgets the user. An
   * event that should count for the user who is leaving has to be tracked before that call. Unlike
   * track, reset is not queued during startup but runs at once.
   */
  completed_account_removal = 'completed_account_removal',
  change_pin_start = 'change_pin_start',
  change_pin_current_pin_entered = 'change_pin_current_pin_entered',
  change_pin_current_pin_error = 'change_pin_current_pin_error',
  change_pin_new_pin_entered = 'change_pin_new_pin_entered',
  change_pin_new_pin_confirmed = 'change_pin_new_pin_confirmed',
  change_pin_new_pin_error = 'change_pin_new_pin_error',
  /**
   * The prefix settings_ keeps these four apart from the opt-in names in OnboardingEvents. Without
   * it, the complete and error names would be the same texts as biometry_opt_in_complete and
   * biometry_opt_in_error there, and the test on unique names would fail.
   */
  settings_biometry_opt_in_enable = 'settings_biometry_opt_in_enable',
  settings_biometry_opt_in_complete = 'settings_biometry_opt_in_complete',
  settings_biometry_opt_in_error = 'settings_biometry_opt_in_error',
  settings_biometry_opt_in_disable = 'settings_biometry_opt_in_disable',
  settings_recovery_phrase = 'settings_recovery_phrase',
  settings_haptic_feedback = 'settings_haptic_feedback',
  /**
   * Whether the user allows recording is read from the store at the moment an event is sent.
   * Tracked after the setting has been turned off, or before it has been turned on, this event is
   * dropped, so the order of the store update and the track call decides whether it is recorded.
   */
  settings_analytics = 'settings_analytics',
  settings_revoke_phone_number = 'settings_revoke_phone_number',
  settings_revoke_phone_number_confirm = 'settings_revoke_phone_number_confirm',
  settings_delete_account = 'settings_delete_account',
  settings_delete_account_confirm = 'settings_delete_account_confirm',
  settings_set_up_keyless_backup = 'settings_set_up_keyless_backup',
  settings_delete_keyless_backup = 'settings_delete_keyless_backup',
}

/** Keyless backup set-up and restore (prefix cab_) and the wallet-security primer. */
export enum KeylessBackupEvents {
  /**
   * The one name in this group without cab_, so a filter on that prefix misses it.
   */
  wallet_security_primer_get_started = 'wallet_security_primer_get_started',
  cab_setup_recovery_phrase = 'cab_setup_recovery_phrase',
  cab_sign_in_another_way = 'cab_sign_in_another_way',
  cab_sign_in_start = 'cab_sign_in_start',
  cab_sign_in_success = 'cab_sign_in_success',
  /**
   * The screen in sCurrentScreenId is the one last given to AppAnalytics.page. A back or cancel
   * event tracked before the next page call carries the screen being left; tracked after it, it
   * carries the new screen, and the old one is in sPrevScreenId.
   */
  cab_sign_in_with_email_screen_back = 'cab_sign_in_with_email_screen_back',
  cab_sign_in_with_email_screen_cancel = 'cab_sign_in_with_email_screen_cancel',
  cab_sign_in_with_email_screen_skip = 'cab_sign_in_with_email_screen_skip',
  cab_get_torus_keyshare_failed = 'cab_get_torus_keyshare_failed',
  cab_enter_phone_number_back = 'cab_enter_phone_number_back',
  cab_enter_phone_number_continue = 'cab_enter_phone_number_continue',
  cab_enter_phone_number_cancel = 'cab_enter_phone_number_cancel',
  cab_intro_continue = 'cab_intro_continue',
  cab_issue_sms_code_start = 'cab_issue_sms_code_start',
  cab_issue_sms_code_success = 'cab_issue_sms_code_success',
  cab_issue_sms_code_error = 'cab_issue_sms_code_error',
  cab_enter_phone_code_back = 'cab_enter_phone_code_back',
  cab_enter_phone_code_cancel = 'cab_enter_phone_code_cancel',
  cab_issue_app_keyshare_start = 'cab_issue_app_keyshare_start',
  cab_issue_app_keyshare_success = 'cab_issue_app_keyshare_success',
  cab_issue_app_keyshare_error = 'cab_issue_app_keyshare_error',
  cab_progress_completed_continue = 'cab_progress_completed_continue',
  cab_progress_failed_later = 'cab_progress_failed_later',
  cab_progress_failed_manual = 'cab_progress_failed_manual',
  cab_progress_failed_skip_onboarding = 'cab_progress_failed_skip_onboarding',
  cab_post_encrypted_mnemonic_failed = 'cab_post_encrypted_mnemonic_failed',
  cab_torus_keyshare_timeout = 'cab_torus_keyshare_timeout',
  cab_handle_keyless_backup_failed = 'cab_handle_keyless_backup_failed',
  cab_handle_keyless_backup_success = 'cab_handle_keyless_backup_success',
  cab_restore_zero_balance_accept = 'cab_restore_zero_balance_accept',
  cab_restore_zero_balance_bail = 'cab_restore_zero_balance_bail',
  cab_restore_completed_continue = 'cab_restore_completed_continue',
  cab_restore_failed_try_again = 'cab_restore_failed_try_again',
  cab_restore_failed_create_new_wallet = 'cab_restore_failed_create_new_wallet',
  cab_restore_failed_help = 'cab_restore_failed_help',
  cab_restore_mnemonic_not_found = 'cab_restore_mnemonic_not_found',
  cab_phone_verification_help = 'cab_phone_verification_help',
  cab_phone_verification_help_skip = 'cab_phone_verification_help_skip',
  cab_phone_verification_help_go_back = 'cab_phone_verification_help_go_back',
  cab_phone_verification_help_use_phrase = 'cab_phone_verification_help_use_phrase',
  cab_setup_hashed_keyshares = 'cab_setup_hashed_keyshares',
}

/**
 * The userAddress sent with an event is read from the store when the event is sent, and is
 * undefined while there is no wallet address. Events of one pass through onboarding can therefore
 * differ in it, so they are better joined by sessionId than by address.
 */
export enum OnboardingEvents {
  create_account_start = 'create_account_start',
  restore_account_start = 'restore_account_start',
  restore_account_cancel = 'restore_account_cancel',
  /**
   * The names with backup_ don't include the keyless backup, whose names start with cab_ and are
   * in KeylessBackupEvents. A count of all backup activity has to take both prefixes.
   */
  backup_education_start = 'backup_education_start',
  backup_education_scroll = 'backup_education_scroll',
  backup_education_complete = 'backup_education_complete',
  backup_education_cancel = 'backup_education_cancel',
  backup_start = 'backup_start',
  backup_continue = 'backup_continue',
  backup_complete = 'backup_complete',
  backup_more_info = 'backup_more_info',
  backup_delay_confirm = 'backup_delay_confirm',
  backup_delay_cancel = 'backup_delay_cancel',
  backup_cancel = 'backup_cancel',
  backup_error = 'backup_error',
  backup_quiz_start = 'backup_quiz_start',
  backup_quiz_progress = 'backup_quiz_progress',
  backup_quiz_complete = 'backup_quiz_complete',
  backup_quiz_incorrect = 'backup_quiz_incorrect',
  terms_and_conditions_accepted = 'terms_and_conditions_accepted',
  celo_education_start = 'celo_education_start',
  celo_education_scroll = 'celo_education_scroll',
  celo_education_complete = 'celo_education_complete',
  celo_education_cancel = 'celo_education_cancel',
  name_and_picture_set = 'name_and_picture_set',
  name_and_picture_skip = 'name_and_picture_skip',
  /**
   * Events about the PIN are spread over three groups: the pin_ names here, pin_require_on_load
   * and the change_pin_ names in SettingsEvents, and the get_pincode_ names in
   * AuthenticationEvents.
   */
  pin_set = 'pin_set',
  pin_invalid = 'pin_invalid',
  pin_never_set = 'pin_never_set',
  biometry_opt_in_start = 'biometry_opt_in_start',
  biometry_opt_in_cancel = 'biometry_opt_in_cancel',
  biometry_opt_in_approve = 'biometry_opt_in_approve',
  biometry_opt_in_complete = 'biometry_opt_in_complete',
  biometry_opt_in_error = 'biometry_opt_in_error',
  wallet_import_start = 'wallet_import_start',
  wallet_import_phrase_updated = 'wallet_import_phrase_updated',
  wallet_import_submit = 'wallet_import_submit',
  wallet_import_cancel = 'wallet_import_cancel',
  wallet_import_zero_balance = 'wallet_import_zero_balance',
  wallet_import_phrase_invalid = 'wallet_import_phrase_invalid',
  /**
   * The stem wallet_import_phrase_correction_ takes 32 characters, which leaves 8 for the ending.
   * With attempt, 7 letters, the name comes to 39; an ending such as completed, 9 letters, would
   * make 41 and fail the test.
   */
  wallet_import_phrase_correction_attempt = 'wallet_import_phrase_correction_attempt',
  wallet_import_phrase_correction_success = 'wallet_import_phrase_correction_success',
  wallet_import_phrase_correction_failed = 'wallet_import_phrase_correction_failed',
  wallet_import_error = 'wallet_import_error',
  wallet_import_success = 'wallet_import_success',
  initialize_account_start = 'initialize_account_start',
  initialize_account_complete = 'initialize_account_complete',
  initialize_account_error = 'initialize_account_error',
  protect_wallet_use_recovery = 'protect_wallet_use_recovery',
  protect_wallet_help = 'protect_wallet_help',
  protect_wallet_help_dismiss = 'protect_wallet_help_dismiss',
  protect_wallet_copy_phrase = 'protect_wallet_copy_phrase',
  protect_wallet_complete = 'protect_wallet_complete',
  cya_button_press = 'cya_button_press',
  cya_later = 'cya_later',
  link_phone_number = 'link_phone_number',
  link_phone_number_later = 'link_phone_number_later',
}

/**
 * KeylessBackupEvents has a family of its own that starts with cab_phone_verification_help. A
 * search for phone_verification anywhere in a name finds both families, a search by prefix only
 * this one.
 */
export enum PhoneVerificationEvents {
  phone_verification_skip_confirm = 'phone_verification_skip_confirm',
  phone_verification_learn_more = 'phone_verification_learn_more',
  phone_verification_start = 'phone_verification_start',
  phone_verification_code_request_success = 'phone_verification_code_request_success',
  phone_verification_restore_success = 'phone_verification_restore_success',
  phone_verification_code_verify_start = 'phone_verification_code_verify_start',
  phone_verification_code_verify_success = 'phone_verification_code_verify_success',
  phone_verification_code_verify_error = 'phone_verification_code_verify_error',
  phone_verification_input_help = 'phone_verification_input_help',
  phone_verification_input_help_continue = 'phone_verification_input_help_continue',
  phone_verification_resend_message = 'phone_verification_resend_message',
  phone_verification_revoke_start = 'phone_verification_revoke_start',
  phone_verification_revoke_success = 'phone_verification_revoke_success',
  phone_verification_revoke_error = 'phone_verification_revoke_error',
}

/**
 * The word for an ending differs between groups. A good end is complete here, success in
 * PhoneVerificationEvents and finish in ContractKitEvents; a bad one is error here and failed in
 * FeeEvents. A name can't be put together from a pattern, so take the member from its enum.
 */
export enum IdentityEvents {
  contacts_import_permission_denied = 'contacts_import_permission_denied',
  contacts_import_start = 'contacts_import_start',
  contacts_import_complete = 'contacts_import_complete',
  contacts_processing_complete = 'contacts_processing_complete',
  contacts_import_error = 'contacts_import_error',
  phone_number_lookup_start = 'phone_number_lookup_start',
  phone_number_lookup_complete = 'phone_number_lookup_complete',
  phone_number_lookup_error = 'phone_number_lookup_error',
  address_lookup_start = 'address_lookup_start',
  address_lookup_complete = 'address_lookup_complete',
  address_lookup_error = 'address_lookup_error',
}

/**
 * Three triples of start, complete and error: one for getting the PIN as such, one with biometry
 * and one with input. A filter on get_pincode_ mixes all nine, so the outer triple has to be
 * matched by its full names.
 */
export enum AuthenticationEvents {
  get_pincode_start = 'get_pincode_start',
  get_pincode_complete = 'get_pincode_complete',
  get_pincode_error = 'get_pincode_error',
  get_pincode_with_biometry_start = 'get_pincode_with_biometry_start',
  get_pincode_with_biometry_complete = 'get_pincode_with_biometry_complete',
  get_pincode_with_biometry_error = 'get_pincode_with_biometry_error',
  get_pincode_with_input_start = 'get_pincode_with_input_start',
  get_pincode_with_input_complete = 'get_pincode_with_input_complete',
  get_pincode_with_input_error = 'get_pincode_with_input_error',
}

export enum InviteEvents {
  invite_banner_impression = 'invite_banner_impression',
  invite_with_share = 'invite_with_share',
  invite_with_share_dismiss = 'invite_with_share_dismiss',
  invite_with_referral_url = 'invite_with_referral_url',
  /**
   * The only name in this group that doesn't start with invite_, so a filter on that prefix leaves
   * it out.
   */
  opened_via_invite_url = 'opened_via_invite_url',
  invite_help_link = 'invite_help_link',
}

export enum SendEvents {
  send_scan = 'send_scan',
  /**
   * This full name is also the beginning of six others: five further down in this group and
   * send_select_recipient_jumpstart in JumpstartEvents. A filter by prefix would count seven
   * events as one.
   */
  send_select_recipient = 'send_select_recipient',
  send_cancel = 'send_cancel',
  send_amount_back = 'send_amount_back',
  send_amount_continue = 'send_amount_continue',
  send_confirm_back = 'send_confirm_back',
  send_confirm_send = 'send_confirm_send',
  send_secure_start = 'send_secure_start',
  send_secure_back = 'send_secure_back',
  send_secure_cancel = 'send_secure_cancel',
  send_secure_info = 'send_secure_info',
  send_secure_info_dismissed = 'send_secure_info_dismissed',
  send_secure_submit = 'send_secure_submit',
  send_secure_incorrect = 'send_secure_incorrect',
  send_secure_complete = 'send_secure_complete',
  send_tx_start = 'send_tx_start',
  send_tx_complete = 'send_tx_complete',
  send_tx_error = 'send_tx_error',
  token_dropdown_opened = 'token_dropdown_opened',
  max_pressed = 'max_pressed',
  /**
   * Belongs to this group in spite of its prefix. A second swap_input_pressed in SwapEvents would
   * compile, because the compiler sees two unrelated enum members, but the test joins all groups
   * into one list and would report the repeated text.
   */
  swap_input_pressed = 'swap_input_pressed',
  check_account_alert_shown = 'check_account_alert_shown',
  check_account_do_not_ask_selected = 'check_account_do_not_ask_selected',
  check_account_alert_back = 'check_account_alert_back',
  /**
   * The name has alerts where its neighbours have alert, so a filter on check_account_alert_ with
   * the underscore doesn't find it, while check_account_alert without it does.
   */
  check_account_alerts_continue = 'check_account_alerts_continue',
  send_select_recipient_scan_qr = 'send_select_recipient_scan_qr',
  send_select_recipient_contacts = 'send_select_recipient_contacts',
  send_phone_number_modal_connect = 'send_phone_number_modal_connect',
  send_phone_number_modal_dismiss = 'send_phone_number_modal_dismiss',
  send_contacts_modal_settings = 'send_contacts_modal_settings',
  send_contacts_modal_dismiss = 'send_contacts_modal_dismiss',
  request_contacts_permission_started = 'request_contacts_permission_started',
  /**
   * One name covers both answers, unlike the tracking permission in AppEvents, which has accepted
   * and declined. The name alone doesn't tell whether the contacts may be read.
   */
  request_contacts_permission_completed = 'request_contacts_permission_completed',
  send_select_recipient_invite_press = 'send_select_recipient_invite_press',
  send_select_recipient_send_press = 'send_select_recipient_send_press',
  send_select_recipient_recent_press = 'send_select_recipient_recent_press',
}

export enum QrScreenEvents {
  qr_screen_copy_address = 'qr_screen_copy_address',
  qr_scanner_open = 'qr_scanner_open',
  qr_scanned = 'qr_scanned',
}

export enum FeeEvents {
  estimate_fee_failed = 'estimate_fee_failed',
  estimate_fee_success = 'estimate_fee_success',
}

/**
 * The prefix transaction_ is not this group's own. It matches 14 names: the 8 here, the 4 in
 * TransactionDetailsEvents and the 2 with transaction_feed_ in HomeEvents.
 */
export enum TransactionEvents {
  transaction_start = 'transaction_start',
  transaction_gas_estimated = 'transaction_gas_estimated',
  transaction_hash_received = 'transaction_hash_received',
  transaction_receipt_received = 'transaction_receipt_received',
  transaction_confirmed = 'transaction_confirmed',
  transaction_error = 'transaction_error',
  transaction_exception = 'transaction_exception',
  transaction_prepare_insufficient_gas = 'transaction_prepare_insufficient_gas',
}

/** CELO withdrawal. */
export enum CeloExchangeEvents {
  celo_withdraw_completed = 'celo_withdraw_completed',
}

/**
 * The cico_ names are here and not in CICOEvents, which holds the persona_kyc_ names. Three
 * members go without the prefix: cash_in_success, external_exchange_link and spend_merchant_link.
 */
export enum FiatExchangeEvents {
  cico_landing_token_balance = 'cico_landing_token_balance',
  cico_landing_select_flow = 'cico_landing_select_flow',
  cico_landing_how_to_fund = 'cico_landing_how_to_fund',
  cico_amount_chosen = 'cico_amount_chosen',
  cico_amount_chosen_invalid = 'cico_amount_chosen_invalid',
  cico_amount_back = 'cico_amount_back',
  cico_providers_section_impression = 'cico_providers_section_impression',
  cico_providers_section_expand = 'cico_providers_section_expand',
  cico_providers_section_collapse = 'cico_providers_section_collapse',
  cico_providers_quote_selected = 'cico_providers_quote_selected',
  cico_providers_exchanges_selected = 'cico_providers_exchanges_selected',
  cico_providers_fetch_quotes_result = 'cico_providers_fetch_quotes_result',
  cico_providers_back = 'cico_providers_back',
  cico_providers_unavailable_impression = 'cico_providers_unavailable_impression',
  cico_providers_unavailable_selected = 'cico_providers_unavailable_selected',
  cico_providers_new_info_opened = 'cico_providers_new_info_opened',
  cash_in_success = 'cash_in_success',
  cico_add_bottom_sheet_selected = 'cico_add_bottom_sheet_selected',
  cico_add_bottom_sheet_impression = 'cico_add_bottom_sheet_impression',
  cico_add_bottom_sheet_ramp_selected = 'cico_add_bottom_sheet_ramp_selected',
  cico_add_bottom_sheet_ramp_available = 'cico_add_bottom_sheet_ramp_available',
  cico_add_get_started_impression = 'cico_add_get_started_impression',
  cico_add_get_started_selected = 'cico_add_get_started_selected',
  external_exchange_link = 'external_exchange_link',
  cico_external_exchanges_back = 'cico_external_exchanges_back',
  cico_cash_out_copy_address = 'cico_cash_out_copy_address',
  cico_exchange_qr_bottom_sheet_open = 'cico_exchange_qr_bottom_sheet_open',
  cico_exchange_qr_bottom_sheet_close = 'cico_exchange_qr_bottom_sheet_close',
  /**
   * Exactly at the limit: cico_exchange_qr_bottom_sheet_ takes 30 characters and link_press 10.
   * The test rejects lengths above 40, so this passes, and one more letter would fail.
   */
  cico_exchange_qr_bottom_sheet_link_press = 'cico_exchange_qr_bottom_sheet_link_press',
  cico_exchange_qr_back = 'cico_exchange_qr_back',
  cico_exchange_qr_copy_address = 'cico_exchange_qr_copy_address',
  cico_exchange_qr_share = 'cico_exchange_qr_share',
  spend_merchant_link = 'spend_merchant_link',
  cico_spend_select_provider_back = 'cico_spend_select_provider_back',
  /**
   * Also exactly 40 characters, 23 for cico_non_celo_exchange_ and 17 for the rest. A longer
   * variant of this name needs a shorter stem.
   */
  cico_non_celo_exchange_send_bar_continue = 'cico_non_celo_exchange_send_bar_continue',
  cico_simplex_open_webview = 'cico_simplex_open_webview',
  cico_fc_review_submit = 'cico_fc_review_submit',
  cico_fc_review_cancel = 'cico_fc_review_cancel',
  cico_fc_review_back = 'cico_fc_review_back',
  cico_fc_review_error_contact_support = 'cico_fc_review_error_contact_support',
  cico_fc_review_error_retry = 'cico_fc_review_error_retry',
  cico_fc_link_account_continue = 'cico_fc_link_account_continue',
  cico_fc_link_account_back = 'cico_fc_link_account_back',
  cico_fc_link_account_provider_website = 'cico_fc_link_account_provider_website',
  cico_fc_link_kyc_account_back = 'cico_fc_link_kyc_account_back',
  cico_fiat_details_success = 'cico_fiat_details_success',
  cico_fiat_details_back = 'cico_fiat_details_back',
  cico_fiat_details_cancel = 'cico_fiat_details_cancel',
  cico_fiat_details_error = 'cico_fiat_details_error',
  cico_fc_transfer_api_error = 'cico_fc_transfer_api_error',
  cico_fc_transfer_tx_error = 'cico_fc_transfer_tx_error',
  /**
   * Three longer names start with this text, for retry, cancel and contact_support, and the
   * success name below it is continued by two more in the same way. Counting failed or successful
   * transfers takes an exact match.
   */
  cico_fc_transfer_error = 'cico_fc_transfer_error',
  cico_fc_transfer_success = 'cico_fc_transfer_success',
  cico_fc_transfer_error_retry = 'cico_fc_transfer_error_retry',
  cico_fc_transfer_error_cancel = 'cico_fc_transfer_error_cancel',
  cico_fc_transfer_error_contact_support = 'cico_fc_transfer_error_contact_support',
  cico_fc_transfer_success_complete = 'cico_fc_transfer_success_complete',
  cico_fc_transfer_success_view_tx = 'cico_fc_transfer_success_view_tx',
  cico_fc_transfer_processing_continue = 'cico_fc_transfer_processing_continue',
  cico_fc_transfer_processing_view_tx = 'cico_fc_transfer_processing_view_tx',
  cico_fc_kyc_status_contact_support = 'cico_fc_kyc_status_contact_support',
  cico_fc_kyc_status_back = 'cico_fc_kyc_status_back',
  cico_fc_kyc_status_close = 'cico_fc_kyc_status_close',
  cico_fc_kyc_status_try_again = 'cico_fc_kyc_status_try_again',
  cico_fc_kyc_status_switch_method = 'cico_fc_kyc_status_switch_method',
}

/**
 * An event tracked before AppAnalytics.init has settled waits in a queue and gets its timestamp
 * when the queue runs. If a start is tracked at 200 ms, its finish at 700 ms and init settles at
 * 900 ms, both are stamped at about 900. A duration worked out from two timestamps is therefore
 * wrong for early work; measure it at the caller and pass it as a property.
 */
export enum ContractKitEvents {
  init_contractkit_start = 'init_contractkit_start',
  init_contractkit_get_wallet_start = 'init_contractkit_get_wallet_start',
  init_contractkit_get_wallet_finish = 'init_contractkit_get_wallet_finish',
  init_contractkit_init_wallet_finish = 'init_contractkit_init_wallet_finish',
  init_contractkit_finish = 'init_contractkit_finish',
}

export enum PerformanceEvents {
  state_store_size = 'state_store_size',
}

/**
 * Even a single event needs an enum. A loose exported string would not be accepted by track, and
 * the test, which takes the values of each export, would walk through its letters one by one and
 * report the repeated ones.
 */
export enum NavigationEvents {
  navigator_not_ready = 'navigator_not_ready',
}

/**
 * An event's own properties are laid over the common ones, so on equal names the event's value
 * wins. A property called sessionId on one of these would replace the id of the app session, which
 * then couldn't be used to join the event with others; give a connection's id another name.
 */
export enum WalletConnectEvents {
  wc_pairing_start = 'wc_pairing_start',
  wc_pairing_success = 'wc_pairing_success',
  wc_pairing_error = 'wc_pairing_error',
  wc_session_propose = 'wc_session_propose',
  wc_session_approve_start = 'wc_session_approve_start',
  wc_session_approve_success = 'wc_session_approve_success',
  wc_session_approve_error = 'wc_session_approve_error',
  wc_session_reject_start = 'wc_session_reject_start',
  wc_session_reject_success = 'wc_session_reject_success',
  wc_session_reject_error = 'wc_session_reject_error',
  wc_session_remove_start = 'wc_session_remove_start',
  wc_session_remove_success = 'wc_session_remove_success',
  wc_session_remove_error = 'wc_session_remove_error',
  wc_request_propose = 'wc_request_propose',
  wc_request_accept_start = 'wc_request_accept_start',
  wc_request_accept_success = 'wc_request_accept_success',
  wc_request_accept_error = 'wc_request_accept_error',
  wc_request_deny_start = 'wc_request_deny_start',
  wc_request_deny_success = 'wc_request_deny_success',
  wc_request_deny_error = 'wc_request_deny_error',
  wc_copy_request_payload = 'wc_copy_request_payload',
}

/** Persona KYC. */
export enum CICOEvents {
  /**
   * Nothing in these names says CICO, and the group's name is not sent, so persona_kyc_ is the
   * prefix to look for in the recorded data.
   */
  persona_kyc_start = 'persona_kyc_start',
  persona_kyc_success = 'persona_kyc_success',
  persona_kyc_failed = 'persona_kyc_failed',
  persona_kyc_cancel = 'persona_kyc_cancel',
  persona_kyc_error = 'persona_kyc_error',
}

/**
 * DappShortcutsEvents uses the longer prefix dapp_shortcuts_, so a filter on dapp_ matches 17
 * names: the 9 here and the 8 there.
 */
export enum DappExplorerEvents {
  dapp_impression = 'dapp_impression',
  dapp_open = 'dapp_open',
  dapp_close = 'dapp_close',
  dapp_screen_open = 'dapp_screen_open',
  dapp_view_all = 'dapp_view_all',
  dapp_favorite = 'dapp_favorite',
  dapp_unfavorite = 'dapp_unfavorite',
  dapp_filter = 'dapp_filter',
  dapp_explore_all = 'dapp_explore_all',
}

export enum WebViewEvents {
  webview_more_options = 'webview_more_options',
  webview_open_in_browser = 'webview_open_in_browser',
}

export enum CoinbasePayEvents {
  coinbase_pay_flow_start = 'coinbase_pay_flow_start',
  coinbase_pay_flow_exit = 'coinbase_pay_flow_exit',
}

/**
 * A filter on swap_ matches 15 names, the 14 here and swap_input_pressed in SendEvents.
 */
export enum SwapEvents {
  /**
   * An event like any other, apart from the screen record that AppAnalytics.page makes. Tracking
   * it doesn't change sCurrentScreenId or sPrevScreenId, which only a page call moves on.
   */
  swap_screen_open = 'swap_screen_open',
  swap_screen_select_token = 'swap_screen_select_token',
  swap_screen_confirm_token = 'swap_screen_confirm_token',
  swap_screen_max_swap_amount = 'swap_screen_max_swap_amount',
  swap_gas_fees_learn_more = 'swap_gas_fees_learn_more',
  swap_review_submit = 'swap_review_submit',
  swap_execute_success = 'swap_execute_success',
  swap_execute_error = 'swap_execute_error',
  swap_learn_more = 'swap_learn_more',
  swap_price_impact_warning_displayed = 'swap_price_impact_warning_displayed',
  swap_show_info = 'swap_show_info',
  swap_show_fund_your_wallet = 'swap_show_fund_your_wallet',
  swap_add_funds = 'swap_add_funds',
  swap_switch_tokens = 'swap_switch_tokens',
}

/**
 * The full prefix celo_news_ is needed to find these four. The shorter celo_ also matches the four
 * celo_education_ names in OnboardingEvents and celo_withdraw_completed.
 */
export enum CeloNewsEvents {
  celo_news_screen_open = 'celo_news_screen_open',
  celo_news_article_tap = 'celo_news_article_tap',
  celo_news_bottom_read_more_tap = 'celo_news_bottom_read_more_tap',
  celo_news_retry_tap = 'celo_news_retry_tap',
}

/** Token picker. */
export enum TokenBottomSheetEvents {
  /**
   * These four share no prefix, and the group is not sent with them. In the recorded data only the
   * event's own properties and sCurrentScreenId can tell where in the app a token was searched or
   * selected.
   */
  search_token = 'search_token',
  token_selected = 'token_selected',
  toggle_tokens_filter = 'toggle_tokens_filter',
  network_filter_updated = 'network_filter_updated',
}

/** Assets tab, token details, token import. */
export enum AssetsEvents {
  show_asset_balance_info = 'show_asset_balance_info',
  view_wallet_assets = 'view_wallet_assets',
  view_collectibles = 'view_collectibles',
  view_dapp_positions = 'view_dapp_positions',
  tap_asset = 'tap_asset',
  tap_claim_rewards = 'tap_claim_rewards',
  tap_token_details_action = 'tap_token_details_action',
  tap_token_details_learn_more = 'tap_token_details_learn_more',
  tap_token_details_bottom_sheet_action = 'tap_token_details_bottom_sheet_action',
  import_token_screen_open = 'import_token_screen_open',
  import_token_submit = 'import_token_submit',
  import_token_paste = 'import_token_paste',
  import_token_error = 'import_token_error',
}

/**
 * HomeEvents has four more names with nft_, for the celebration and the reward, so the prefix
 * matches six names and not just these two.
 */
export enum NftEvents {
  nft_error_screen_open = 'nft_error_screen_open',
  nft_media_load = 'nft_media_load',
}

/** Hooks preview. */
export enum BuilderHooksEvents {
  hooks_enable_preview_propose = 'hooks_enable_preview_propose',
  hooks_enable_preview_cancel = 'hooks_enable_preview_cancel',
  hooks_enable_preview_confirm = 'hooks_enable_preview_confirm',
  hooks_enable_preview_error = 'hooks_enable_preview_error',
  /**
   * Turning the preview off has this one name, while turning it on has four under
   * hooks_enable_preview_. A filter on that longer prefix doesn't see this event.
   */
  hooks_disable_preview = 'hooks_disable_preview',
}

export enum DappShortcutsEvents {
  dapp_shortcuts_rewards_screen_open = 'dapp_shortcuts_rewards_screen_open',
  dapp_shortcuts_reward_claim_start = 'dapp_shortcuts_reward_claim_start',
  dapp_shortcuts_reward_claim_success = 'dapp_shortcuts_reward_claim_success',
  dapp_shortcuts_reward_claim_error = 'dapp_shortcuts_reward_claim_error',
  dapp_shortcuts_reward_tx_propose = 'dapp_shortcuts_reward_tx_propose',
  dapp_shortcuts_reward_tx_copy = 'dapp_shortcuts_reward_tx_copy',
  dapp_shortcuts_reward_tx_accepted = 'dapp_shortcuts_reward_tx_accepted',
  dapp_shortcuts_reward_tx_rejected = 'dapp_shortcuts_reward_tx_rejected',
}

export enum TransactionDetailsEvents {
  transaction_details_tap_details = 'transaction_details_tap_details',
  transaction_details_tap_check_status = 'transaction_details_tap_check_status',
  transaction_details_tap_retry = 'transaction_details_tap_retry',
  transaction_details_tap_block_explorer = 'transaction_details_tap_block_explorer',
}

export enum JumpstartEvents {
  /**
   * Starts like the recipient events in SendEvents but is a member of this group, so callers reach
   * it through JumpstartEvents, and a filter on jumpstart_ doesn't find it.
   */
  send_select_recipient_jumpstart = 'send_select_recipient_jumpstart',
  /**
   * At 39 characters, one below the limit.
   */
  jumpstart_send_amount_exceeds_threshold = 'jumpstart_send_amount_exceeds_threshold',
  jumpstart_send_amount_continue = 'jumpstart_send_amount_continue',
  jumpstart_send_confirm = 'jumpstart_send_confirm',
  jumpstart_send_start = 'jumpstart_send_start',
  /**
   * Sending, claiming and reclaiming end in succeeded or failed, whereas the claim status fetch
   * further down ends in success or error. Code or reports that go by the ending have to know both
   * pairs.
   */
  jumpstart_send_succeeded = 'jumpstart_send_succeeded',
  jumpstart_send_failed = 'jumpstart_send_failed',
  jumpstart_send_cancelled = 'jumpstart_send_cancelled',
  jumpstart_share_link = 'jumpstart_share_link',
  jumpstart_share_link_result = 'jumpstart_share_link_result',
  /**
   * The capitals are part of the name. Texts are compared exactly, so jumpstart_show_qr would pass
   * the test as a different name and stand beside this one as a second event.
   */
  jumpstart_show_QR = 'jumpstart_show_QR',
  jumpstart_copy_link = 'jumpstart_copy_link',
  jumpstart_share_close = 'jumpstart_share_close',
  jumpstart_share_confirm_close = 'jumpstart_share_confirm_close',
  jumpstart_share_dismiss_close = 'jumpstart_share_dismiss_close',
  jumpstart_claim_succeeded = 'jumpstart_claim_succeeded',
  jumpstart_claim_failed = 'jumpstart_claim_failed',
  /**
   * With claimed in place of claim, this name and the next are missed by a filter on
   * jumpstart_claim_. Without the last underscore the filter matches nine names, these two
   * included; the jumpstart_reclaim_ names stay out either way.
   */
  jumpstart_claimed_token = 'jumpstart_claimed_token',
  jumpstart_claimed_nft = 'jumpstart_claimed_nft',
  jumpstart_claim_loading_dismissed = 'jumpstart_claim_loading_dismissed',
  jumpstart_claim_error_dismissed = 'jumpstart_claim_error_dismissed',
  jumpstart_claim_error_contact_support = 'jumpstart_claim_error_contact_support',
  jumpstart_reclaim_press = 'jumpstart_reclaim_press',
  jumpstart_reclaim_start = 'jumpstart_reclaim_start',
  jumpstart_reclaim_failed = 'jumpstart_reclaim_failed',
  jumpstart_reclaim_succeeded = 'jumpstart_reclaim_succeeded',
  jumpstart_reclaim_dismiss_error = 'jumpstart_reclaim_dismiss_error',
  jumpstart_reclaim_contact_support = 'jumpstart_reclaim_contact_support',
  jumpstart_claim_status_fetch_success = 'jumpstart_claim_status_fetch_success',
  jumpstart_claim_status_fetch_error = 'jumpstart_claim_status_fetch_error',
  jumpstart_add_assets_show_actions = 'jumpstart_add_assets_show_actions',
  jumpstart_add_assets_action_press = 'jumpstart_add_assets_action_press',
  jumpstart_intro_seen = 'jumpstart_intro_seen',
}

export enum PointsEvents {
  points_discover_press = 'points_discover_press',
  points_intro_dismiss = 'points_intro_dismiss',
  points_intro_back = 'points_intro_back',
  points_screen_back = 'points_screen_back',
  points_screen_card_press = 'points_screen_card_press',
  points_screen_card_cta_press = 'points_screen_card_cta_press',
  points_screen_activity_press = 'points_screen_activity_press',
  points_screen_activity_try_again_press = 'points_screen_activity_try_again_press',
  points_screen_activity_fetch_more = 'points_screen_activity_fetch_more',
  /**
   * The stem points_screen_activity_ takes 23 characters and leaves 17 for an ending. This one
   * uses 16, which makes 39.
   */
  points_screen_activity_learn_more_press = 'points_screen_activity_learn_more_press',
  points_screen_disclaimer_press = 'points_screen_disclaimer_press',
}

export enum EarnEvents {
  earn_entrypoint_press = 'earn_entrypoint_press',
  earn_before_deposit_action_press = 'earn_before_deposit_action_press',
  earn_deposit_provider_info_press = 'earn_deposit_provider_info_press',
  earn_deposit_terms_and_conditions_press = 'earn_deposit_terms_and_conditions_press',
  /**
   * Different from earn_deposit_submit_success below, as earn_deposit_cancel is from
   * earn_deposit_submit_cancel. Both names of a pair are valid event names, so the word submit has
   * to be checked by eye when one is picked.
   */
  earn_deposit_complete = 'earn_deposit_complete',
  earn_deposit_cancel = 'earn_deposit_cancel',
  earn_deposit_submit_start = 'earn_deposit_submit_start',
  earn_deposit_submit_success = 'earn_deposit_submit_success',
  earn_deposit_submit_error = 'earn_deposit_submit_error',
  earn_deposit_submit_cancel = 'earn_deposit_submit_cancel',
  earn_enter_amount_continue_press = 'earn_enter_amount_continue_press',
  earn_deposit_add_gas_press = 'earn_deposit_add_gas_press',
  earn_feed_item_select = 'earn_feed_item_select',
  earn_collect_earnings_press = 'earn_collect_earnings_press',
  earn_withdraw_submit_start = 'earn_withdraw_submit_start',
  earn_withdraw_submit_success = 'earn_withdraw_submit_success',
  earn_withdraw_submit_error = 'earn_withdraw_submit_error',
  earn_withdraw_submit_cancel = 'earn_withdraw_submit_cancel',
  earn_withdraw_add_gas_press = 'earn_withdraw_add_gas_press',
  /**
   * One letter, the l of learn, separates this name from the next. The two are easily mixed up, in
   * the code as in a report.
   */
  earn_info_learn_press = 'earn_info_learn_press',
  earn_info_earn_press = 'earn_info_earn_press',
  earn_active_pools_card_press = 'earn_active_pools_card_press',
  earn_home_learn_more_press = 'earn_home_learn_more_press',
  earn_pool_card_press = 'earn_pool_card_press',
  earn_home_error_try_again = 'earn_home_error_try_again',
  earn_pool_info_view_pool = 'earn_pool_info_view_pool',
  earn_pool_info_tap_info_icon = 'earn_pool_info_tap_info_icon',
  earn_pool_info_tap_withdraw = 'earn_pool_info_tap_withdraw',
  earn_pool_info_tap_deposit = 'earn_pool_info_tap_deposit',
  earn_pool_info_tap_safety_details = 'earn_pool_info_tap_safety_details',
  /**
   * The order of members has no meaning, as each has its own text. A new one can stand next to its
   * relatives without shifting the values of those below it, as it would in a numbered enum.
   */
  earn_select_withdraw_type = 'earn_select_withdraw_type',
}

/**
 * What track and startSession accept as a name, and what decides which properties track takes. A
 * new group has to be added here by hand: until then its members don't compile as event names. The
 * test doesn't notice a group left out, because a type is gone at run time and the test reads the
 * exported enums themselves. A plain string isn't accepted even if its text equals a member's. An
 * event sent through startSession also carries deviceInfo, and waits for it if it isn't known yet.
 */
export type AnalyticsEventName =
  | AppEvents
  | HomeEvents
  | SettingsEvents
  | KeylessBackupEvents
  | OnboardingEvents
  | PhoneVerificationEvents
  | IdentityEvents
  | AuthenticationEvents
  | InviteEvents
  | SendEvents
  | QrScreenEvents
  | FeeEvents
  | TransactionEvents
  | CeloExchangeEvents
  | FiatExchangeEvents
  | ContractKitEvents
  | PerformanceEvents
  | NavigationEvents
  | WalletConnectEvents
  | CICOEvents
  | DappExplorerEvents
  | WebViewEvents
  | CoinbasePayEvents
  | SwapEvents
  | CeloNewsEvents
  | TokenBottomSheetEvents
  | AssetsEvents
  | NftEvents
  | BuilderHooksEvents
  | DappShortcutsEvents
  | TransactionDetailsEvents
  | JumpstartEvents
  | PointsEvents
  | EarnEvents
