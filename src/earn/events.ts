/*
 * Fixes at compile time which properties go with which earn analytics event; nothing here exists
 * at run time. The small types build on one another: a pool's identity gains the token spent, then
 * the deposited amount and mode, while withdrawals extend the same identity separately. The
 * interface then maps event keys to these shapes, so changing a shared shape changes the events
 * built on it.
 */
import type { EarnEvents } from 'src/analytics/Events'
import type {
  EarnActionName,
  EarnDepositMode,
  EarnEnterMode,
  PoolInfoType,
  TermsType,
} from 'src/earn/types'
import type { AmountEnteredIn } from 'src/send/types'
import type { NetworkId } from 'src/web3/networks'

/** Names a pool. */
export type PoolProperties = {
  poolId: string
  providerId: string
  networkId: NetworkId
  depositTokenId: string
}

/**
 * The token spent is recorded apart from `depositTokenId`, so the two may differ. Amounts are
 * strings, not numbers.
 */
type Spent = PoolProperties & { fromTokenId: string; fromTokenAmount: string }
type Deposit = Spent & { depositTokenAmount: string; mode: EarnDepositMode }
/** A deposit with what its transactions cost, each and together. */
type SentDeposit = Deposit & Record<string, string | number | undefined>
type Withdrawal = PoolProperties & {
  tokenAmount: string
  /**
   * Pairs each amount with its own token id; an empty array is valid when there are no rewards.
   */
  rewards: { tokenId: string; amount: string }[]
}

export interface EarnEventProperties {
  /**
   * `undefined` marks an event that carries no properties.
   */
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
  /**
   * Builds on `Spent` because `Deposit` would make `depositTokenAmount` required and intersect its
   * `EarnDepositMode` with `EarnEnterMode`.
   */
  [EarnEvents.earn_enter_amount_continue_press]: Spent & {
    amountInUsd: string
    amountEnteredIn: AmountEnteredIn
    mode: EarnEnterMode
    depositTokenAmount?: string
  }
  [EarnEvents.earn_deposit_add_gas_press]: PoolProperties & { gasTokenId: string }
  [EarnEvents.earn_deposit_provider_info_press]: Deposit
  [EarnEvents.earn_deposit_terms_and_conditions_press]: Deposit & { type: TermsType }
  [EarnEvents.earn_deposit_cancel]: Deposit
  [EarnEvents.earn_deposit_complete]: Deposit
  [EarnEvents.earn_deposit_submit_start]: Deposit
  [EarnEvents.earn_deposit_submit_cancel]: Deposit
  /**
   * The `Record` part admits extra string keys, so a misspelled cost key still compiles, while a
   * missing `Deposit` field does not.
   */
  [EarnEvents.earn_deposit_submit_success]: SentDeposit
  [EarnEvents.earn_deposit_submit_error]: SentDeposit & { error: string }
  [EarnEvents.earn_withdraw_add_gas_press]: PoolProperties & { gasTokenId: string }
  [EarnEvents.earn_collect_earnings_press]: Withdrawal
  [EarnEvents.earn_withdraw_submit_start]: Withdrawal
  [EarnEvents.earn_withdraw_submit_cancel]: Withdrawal
  [EarnEvents.earn_withdraw_submit_success]: Withdrawal
  [EarnEvents.earn_withdraw_submit_error]: Withdrawal & { error: string }
}
