import type { CICOEvents, FiatExchangeEvents } from 'src/analytics/Events'
import type { FiatAccountSchema, FiatConnectKycStatus } from 'src/fiatconnect/types'
import type { CICOFlow } from 'src/fiatExchanges/types'

type Quote = { flow: CICOFlow; provider: string }
type Account = Quote & { fiatAccountSchema: FiatAccountSchema }
type Refusal = { error: string; fiatConnectError?: string }
type Outcome = Quote & { txHash: string | null }
type Kyc = Quote & { fiatConnectKycStatus: FiatConnectKycStatus }

export interface FiatConnectEventProperties {
  [FiatExchangeEvents.cico_fc_link_account_continue]: Account
  [FiatExchangeEvents.cico_fc_link_account_back]: Account
  [FiatExchangeEvents.cico_fc_link_account_provider_website]: Account & {
    page: 'home' | 'termsAndConditions' | 'privacyPolicy'
  }
  [FiatExchangeEvents.cico_fiat_details_success]: Account
  [FiatExchangeEvents.cico_fiat_details_back]: Account
  [FiatExchangeEvents.cico_fiat_details_cancel]: Account
  [FiatExchangeEvents.cico_fiat_details_error]: Account & Refusal

  [FiatExchangeEvents.cico_fc_link_kyc_account_back]: Account & { step: 'one' | 'two' }
  [CICOEvents.persona_kyc_start]: undefined
  [CICOEvents.persona_kyc_success]: undefined
  [CICOEvents.persona_kyc_failed]: undefined
  [CICOEvents.persona_kyc_cancel]: undefined
  [CICOEvents.persona_kyc_error]: undefined
  [FiatExchangeEvents.cico_fc_kyc_status_contact_support]: Kyc
  [FiatExchangeEvents.cico_fc_kyc_status_back]: Kyc
  [FiatExchangeEvents.cico_fc_kyc_status_close]: Kyc
  [FiatExchangeEvents.cico_fc_kyc_status_try_again]: Kyc
  [FiatExchangeEvents.cico_fc_kyc_status_switch_method]: Kyc

  [FiatExchangeEvents.cico_fc_review_submit]: Quote
  [FiatExchangeEvents.cico_fc_review_cancel]: Quote
  [FiatExchangeEvents.cico_fc_review_back]: Quote
  [FiatExchangeEvents.cico_fc_review_error_contact_support]: Quote
  [FiatExchangeEvents.cico_fc_review_error_retry]: Quote

  [FiatExchangeEvents.cico_fc_transfer_api_error]: Quote & Refusal
  [FiatExchangeEvents.cico_fc_transfer_tx_error]: Quote & { error: string; transferAddress: string }
  [FiatExchangeEvents.cico_fc_transfer_error]: Quote & { error: string }
  [FiatExchangeEvents.cico_fc_transfer_success]: Outcome & { transferAddress: string }
  [FiatExchangeEvents.cico_fc_transfer_error_retry]: Quote
  [FiatExchangeEvents.cico_fc_transfer_error_cancel]: Quote
  [FiatExchangeEvents.cico_fc_transfer_error_contact_support]: Quote
  [FiatExchangeEvents.cico_fc_transfer_success_complete]: Outcome
  [FiatExchangeEvents.cico_fc_transfer_success_view_tx]: Outcome
  [FiatExchangeEvents.cico_fc_transfer_processing_continue]: Outcome
  [FiatExchangeEvents.cico_fc_transfer_processing_view_tx]: Outcome
}
