import type { BuilderHooksEvents, DappShortcutsEvents } from 'src/analytics/Events'
import type { HooksEnablePreviewOrigin } from 'src/analytics/types'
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
  [BuilderHooksEvents.hooks_enable_preview_propose]: { origin: HooksEnablePreviewOrigin }
  [BuilderHooksEvents.hooks_enable_preview_error]: { error: string }
  [BuilderHooksEvents.hooks_enable_preview_confirm]: undefined
  [BuilderHooksEvents.hooks_enable_preview_cancel]: undefined
  [BuilderHooksEvents.hooks_disable_preview]: undefined
  [DappShortcutsEvents.dapp_shortcuts_rewards_screen_open]: { numRewards: number }
  [DappShortcutsEvents.dapp_shortcuts_reward_claim_start]: ClaimProperties & {
    rewardTokens: string
    rewardAmounts: string
    claimableValueUsd: string
  }
  [DappShortcutsEvents.dapp_shortcuts_reward_tx_propose]: ClaimProperties
  [DappShortcutsEvents.dapp_shortcuts_reward_tx_copy]: ClaimProperties
  [DappShortcutsEvents.dapp_shortcuts_reward_tx_accepted]: ClaimProperties
  [DappShortcutsEvents.dapp_shortcuts_reward_tx_rejected]: ClaimProperties
  [DappShortcutsEvents.dapp_shortcuts_reward_claim_success]: ClaimProperties
  [DappShortcutsEvents.dapp_shortcuts_reward_claim_error]: ClaimProperties
}
