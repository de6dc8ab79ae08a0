import type { JumpstartEvents } from 'src/analytics/Events'
import type { JumpstartShareOrigin } from 'src/jumpstart/types'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'
import type { ShareResult } from 'src/platform/share'
import type { AmountEnteredIn } from 'src/send/types'
import type { TokenActionName } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'

export type SendProperties = {
  localCurrency: LocalCurrencyCode
  localCurrencyExchangeRate: string | null
  tokenSymbol: string
  tokenAmount: string
  amountInUsd: string
  tokenId: string
  networkId: NetworkId
}

type ShareProperties = {
  tokenId: string
  networkId: NetworkId
  amountInUsd: string
}

type ReclaimProperties = {
  networkId: NetworkId
  depositTxHash: string
}

export interface JumpstartEventProperties {
  [JumpstartEvents.jumpstart_intro_seen]: undefined
  [JumpstartEvents.jumpstart_add_assets_show_actions]: undefined
  [JumpstartEvents.jumpstart_add_assets_action_press]: { action: TokenActionName }
  [JumpstartEvents.jumpstart_send_amount_exceeds_threshold]: ShareProperties & {
    thresholdUsd: number
  }
  [JumpstartEvents.jumpstart_send_amount_continue]: SendProperties & {
    amountEnteredIn: AmountEnteredIn
  }
  [JumpstartEvents.jumpstart_send_confirm]: SendProperties
  [JumpstartEvents.jumpstart_send_start]: SendProperties
  [JumpstartEvents.jumpstart_send_succeeded]: SendProperties
  [JumpstartEvents.jumpstart_send_failed]: SendProperties
  [JumpstartEvents.jumpstart_send_cancelled]: SendProperties

  [JumpstartEvents.jumpstart_share_link]: ShareProperties & { origin: JumpstartShareOrigin }
  [JumpstartEvents.jumpstart_share_link_result]: ShareProperties &
    (Readonly<ShareResult> | { error: string })
  [JumpstartEvents.jumpstart_show_QR]: ShareProperties
  [JumpstartEvents.jumpstart_copy_link]: ShareProperties & { origin: JumpstartShareOrigin }
  [JumpstartEvents.jumpstart_share_close]: undefined
  [JumpstartEvents.jumpstart_share_confirm_close]: undefined
  [JumpstartEvents.jumpstart_share_dismiss_close]: undefined

  [JumpstartEvents.jumpstart_claim_succeeded]: undefined
  [JumpstartEvents.jumpstart_claim_failed]: undefined
  [JumpstartEvents.jumpstart_claimed_token]: {
    networkId: NetworkId
    tokenAddress: string
    value: number
  }
  [JumpstartEvents.jumpstart_claimed_nft]: {
    networkId: NetworkId
    contractAddress: string
    tokenId: string
  }
  [JumpstartEvents.jumpstart_claim_loading_dismissed]: undefined
  [JumpstartEvents.jumpstart_claim_error_dismissed]: undefined
  [JumpstartEvents.jumpstart_claim_error_contact_support]: undefined

  [JumpstartEvents.jumpstart_claim_status_fetch_success]: ReclaimProperties & { claimed: boolean }
  [JumpstartEvents.jumpstart_claim_status_fetch_error]: ReclaimProperties
  [JumpstartEvents.jumpstart_reclaim_press]: ReclaimProperties
  [JumpstartEvents.jumpstart_reclaim_start]: ReclaimProperties
  [JumpstartEvents.jumpstart_reclaim_failed]: ReclaimProperties
  [JumpstartEvents.jumpstart_reclaim_succeeded]: ReclaimProperties & { reclaimTxHash: string }
  [JumpstartEvents.jumpstart_reclaim_dismiss_error]: ReclaimProperties
  [JumpstartEvents.jumpstart_reclaim_contact_support]: undefined
}
