import type { PhoneVerificationEvents as Events, IdentityEvents } from 'src/analytics/Events'

export interface VerifyEventProperties {
  [Events.phone_verification_skip_confirm]: undefined
  [Events.phone_verification_learn_more]: undefined
  [Events.phone_verification_start]: { country: string; countryCallingCode: string }
  [Events.phone_verification_code_request_success]: undefined
  [Events.phone_verification_restore_success]: undefined
  [Events.phone_verification_code_verify_start]: undefined
  [Events.phone_verification_code_verify_success]: {
    phoneNumberHash: string
    inviterAddress: string | null
  }
  [Events.phone_verification_code_verify_error]: undefined
  [Events.phone_verification_input_help]: undefined
  [Events.phone_verification_input_help_continue]: undefined
  [Events.phone_verification_resend_message]: undefined
  [Events.phone_verification_revoke_start]: undefined
  [Events.phone_verification_revoke_success]: undefined
  [Events.phone_verification_revoke_error]: undefined
  [IdentityEvents.contacts_import_permission_denied]: undefined
  [IdentityEvents.contacts_import_start]: undefined
  [IdentityEvents.contacts_import_complete]: { contactImportCount: number }
  [IdentityEvents.contacts_processing_complete]: undefined
  [IdentityEvents.contacts_import_error]: { error: string }
}
