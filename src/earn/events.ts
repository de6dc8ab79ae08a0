import type { EarnEvents } from 'src/analytics/Events'
import type { EarnActionName, PoolInfoType } from 'src/earn/types'
import type { NetworkId } from 'src/web3/networks'

/** Names a pool. */
export type PoolProperties = {
  poolId: string
  providerId: string
  networkId: NetworkId
  depositTokenId: string
}

export interface EarnEventProperties {
  [EarnEvents.earn_entrypoint_press]: undefined
  [EarnEvents.earn_active_pools_card_press]: undefined
  [EarnEvents.earn_info_learn_press]: undefined
  [EarnEvents.earn_info_earn_press]: undefined
  [EarnEvents.earn_home_learn_more_press]: undefined
  [EarnEvents.earn_home_error_try_again]: undefined
  [EarnEvents.earn_pool_card_press]: PoolProperties & { poolAmount: string }
  [EarnEvents.earn_pool_info_view_pool]: PoolProperties
  [EarnEvents.earn_pool_info_tap_info_icon]: PoolProperties & { type: PoolInfoType }
  [EarnEvents.earn_pool_info_tap_safety_details]: PoolProperties & { action: 'expand' | 'collapse' }
  [EarnEvents.earn_pool_info_tap_withdraw]: PoolProperties & { poolAmount: string }
  [EarnEvents.earn_pool_info_tap_deposit]: PoolProperties & {
    hasDepositToken: boolean
    hasTokensOnSameNetwork: boolean
    hasTokensOnOtherNetworks: boolean
  }
  [EarnEvents.earn_before_deposit_action_press]: PoolProperties & {
    action: EarnActionName
    symbol: string
    address?: string | null
    balanceUsd: number
    tokenId: string
  }
  [EarnEvents.earn_select_withdraw_type]: PoolProperties & { type: EarnActionName }
}
