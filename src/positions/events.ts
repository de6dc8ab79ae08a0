import type { DappShortcutsEvents } from 'src/analytics/Events'
import type { NetworkId } from 'src/web3/networks'

/** Names one run of a reward's claim. */
export type ClaimProperties = {
  appName: string
  appId: string
  network: NetworkId
  shortcutId: string
  rewardId: string
}

export interface PositionsEventProperties {
  [DappShortcutsEvents.dapp_shortcuts_reward_claim_success]: ClaimProperties
  [DappShortcutsEvents.dapp_shortcuts_reward_claim_error]: ClaimProperties
}
