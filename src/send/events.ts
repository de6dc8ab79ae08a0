import type {
  CeloExchangeEvents,
  IdentityEvents,
  InviteEvents,
  JumpstartEvents,
  SendEvents,
} from 'src/analytics/Events'
import type { Failure, SendOrigin } from 'src/analytics/types'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'
import type { PermissionStatus } from 'src/platform/PermissionStatus'
import type { RecipientType } from 'src/recipients/types'
import type { AmountEnteredIn } from 'src/send/types'
import type { NetworkId } from 'src/web3/networks'

type OfRecipient = { recipientType: RecipientType }
type OfPayment = OfRecipient & {
  origin: SendOrigin
  isScan: boolean
  localCurrency: LocalCurrencyCode
  localCurrencyAmount: string | null
  tokenId: string
}
type OfTypedCheck = { partialAddressValidation: boolean }
type OfCheck = { confirmByScan: true } | ({ confirmByScan: false } & OfTypedCheck)

export interface SendEventProperties {
  [SendEvents.send_cancel]: undefined
  [SendEvents.send_select_recipient_recent_press]: OfRecipient
  [SendEvents.send_select_recipient_send_press]: OfRecipient
  [SendEvents.send_select_recipient_invite_press]: OfRecipient
  [SendEvents.send_select_recipient_scan_qr]: undefined
  [JumpstartEvents.send_select_recipient_jumpstart]: undefined
  [SendEvents.send_select_recipient_contacts]: {
    contactsPermissionStatus: PermissionStatus
    phoneNumberVerified: boolean
  }
  [SendEvents.request_contacts_permission_started]: undefined
  [SendEvents.request_contacts_permission_completed]: { permissionStatus: PermissionStatus }
  [SendEvents.send_phone_number_modal_connect]: undefined
  [SendEvents.send_phone_number_modal_dismiss]: undefined
  [SendEvents.send_contacts_modal_settings]: undefined
  [SendEvents.send_contacts_modal_dismiss]: undefined

  [IdentityEvents.phone_number_lookup_start]: undefined
  [IdentityEvents.phone_number_lookup_complete]: undefined
  [IdentityEvents.phone_number_lookup_error]: Failure
  [IdentityEvents.address_lookup_start]: undefined
  [IdentityEvents.address_lookup_complete]: undefined
  [IdentityEvents.address_lookup_error]: Failure
  [SendEvents.send_secure_start]: { confirmByScan: boolean }
  [SendEvents.send_secure_cancel]: undefined
  [SendEvents.send_secure_back]: undefined
  [SendEvents.send_secure_submit]: OfTypedCheck & { address: string }
  [SendEvents.send_secure_info]: OfTypedCheck
  [SendEvents.send_secure_info_dismissed]: OfTypedCheck
  [SendEvents.send_secure_complete]: OfCheck
  [SendEvents.send_secure_incorrect]: OfCheck & Failure

  [SendEvents.token_dropdown_opened]: {
    currentTokenId: string
    currentTokenAddress: string | null
    currentNetworkId: NetworkId
  }
  [SendEvents.max_pressed]: {
    tokenId: string
    tokenAddress: string | null
    networkId: NetworkId
    mode?: string
  }
  [SendEvents.send_amount_continue]: OfPayment & {
    localCurrencyExchangeRate: string | null
    underlyingTokenAddress?: string
    underlyingTokenSymbol: string
    underlyingAmount: string
    amountInUsd: string
    amountEnteredIn: AmountEnteredIn
    networkId: NetworkId
  }
  [SendEvents.send_confirm_back]: undefined
  [SendEvents.send_confirm_send]: OfPayment & {
    usdAmount: string | null
    tokenAmount: string
    tokenSymbol: string
    tokenAddress: string | null
    networkId: NetworkId | null
    isTokenManuallyImported: boolean
  }
  [SendEvents.send_tx_start]: undefined
  [SendEvents.send_tx_complete]: {
    txId: string
    recipientAddress: string
    amount: string
    usdAmount?: string
    tokenAddress?: string
    tokenId: string
    networkId: NetworkId
    isTokenManuallyImported: boolean
  }
  [SendEvents.send_tx_error]: Failure
  [CeloExchangeEvents.celo_withdraw_completed]: { amount: string }

  [InviteEvents.invite_with_referral_url]: { action: string; activityType?: string | null }
  [InviteEvents.invite_with_share]: { phoneNumberHash: string | null }
  [InviteEvents.invite_with_share_dismiss]: undefined
  [InviteEvents.invite_help_link]: undefined
}
