import type { SwapEvents } from 'src/analytics/Events'
import type { Field, SwapShowInfoType, SwapType } from 'src/swap/types'
import type { NetworkId } from 'src/web3/networks'

type Picked = { tokenSymbol: string; tokenId: string; tokenNetworkId: NetworkId }

export type PairProperties = {
  toToken?: string
  toTokenId: string
  toTokenNetworkId: NetworkId
  toTokenIsImported: boolean
  fromToken?: string
  fromTokenId: string
  fromTokenNetworkId: NetworkId
  fromTokenIsImported: boolean
}

type Trade = PairProperties & {
  amount: string
  amountType: 'sellAmount' | 'buyAmount'
  provider: string
}

type Confirmed = Trade & {
  allowanceTarget: string
  estimatedPriceImpact?: string
  price: string
  appFeePercentageIncludedInPrice?: string
  swapType: SwapType
  web3Library: string
  gas?: number
  maxGasFee?: number
  maxGasFeeUsd?: number
  estimatedGasFee?: number
  estimatedGasFeeUsd?: number
  feeCurrency?: string
  feeCurrencySymbol?: string
  txCount?: number
}

/** The workflow and the feed each add what they know of amounts and fees. */
type Executed = {
  swapType: SwapType
  swapExecuteTxId: string
  fromTokenId: string
  toTokenId: string
} & Record<string, string | number | boolean | undefined>

export interface SwapEventProperties {
  [SwapEvents.swap_screen_open]: undefined
  [SwapEvents.swap_gas_fees_learn_more]: undefined
  [SwapEvents.swap_learn_more]: undefined
  [SwapEvents.swap_show_info]: { type: SwapShowInfoType }
  [SwapEvents.swap_screen_select_token]: { fieldType: Field }
  [SwapEvents.swap_screen_confirm_token]: Picked & {
    fieldType: Field
    fromTokenSymbol?: string
    fromTokenId?: string
    fromTokenNetworkId?: NetworkId
    toTokenSymbol?: string
    toTokenId?: string
    toTokenNetworkId?: NetworkId
    switchedNetworkId: boolean
    areSwapTokensShuffled: boolean
    tokenPositionInList: number
  }
  [SwapEvents.swap_switch_tokens]: { fromTokenId?: string; toTokenId?: string }
  [SwapEvents.swap_screen_max_swap_amount]: Picked
  [SwapEvents.swap_price_impact_warning_displayed]: Trade & { priceImpact?: string }
  [SwapEvents.swap_review_submit]: Confirmed
  [SwapEvents.swap_execute_success]: Executed
  [SwapEvents.swap_execute_error]: Executed & { error: string }
}
