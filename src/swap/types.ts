import type BigNumber from 'bignumber.js'
import type { PreparedTransactionsResult, SerializablePreparedTransaction } from 'src/chain/types'
import type { TokenInfo } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'
import type { Address, Hex } from 'viem'

/** What the user sells, and what the user gets. */
export enum Field {
  FROM = 'FROM',
  TO = 'TO',
}

export enum SwapShowInfoType {
  FEES,
  SLIPPAGE,
  EXCHANGE_RATE,
  ESTIMATED_DURATION,
}

export type SwapType = 'same-chain' | 'cross-chain'

export const NO_QUOTE_ERROR_MESSAGE = 'No quote available'

/** A provider's offer. Amounts are in smallest units, prices in whole tokens. */
export type UnvalidatedSwapTransaction = {
  /** Per token of the side whose amount was given. */
  price: string
  /** The worst that the provider may take in the end, in the same sense. */
  guaranteedPrice: string
  sellAmount: string
  buyAmount: string
  /** The zero address when no allowance is needed. */
  allowanceTarget: Address
  from: Address
  to: Address
  value?: string
  data: Hex
  gas: string
  estimatedGasUse?: string
  /** These two in percent. */
  estimatedPriceImpact?: string
  appFeePercentageIncludedInPrice?: string
} & ({ swapType: 'same-chain' } | (CrossChainTerms & { estimatedDuration?: number }))

interface CrossChainTerms {
  swapType: 'cross-chain'
  /** In smallest units of the source network's native token. */
  maxCrossChainFee: string
  estimatedCrossChainFee: string
}

interface QuoteTerms {
  /** TO tokens for one FROM token. */
  price: string
  provider: string
  estimatedPriceImpact?: string
  appFeePercentageIncludedInPrice?: string
  allowanceTarget: Address
  /** ms */
  receivedAt: number
}

export type SwapQuote = QuoteTerms & {
  fromTokenId: string
  toTokenId: string
  /** What was asked for, in whole tokens of the updated field. */
  swapAmount: BigNumber
  /** The most that is paid for it, in smallest units. */
  sellAmount: string
  preparedTransactions: PreparedTransactionsResult
} & ({ swapType: 'same-chain' } | (CrossChainTerms & { estimatedDurationInSeconds?: number }))

/** In whole tokens. */
export interface SwapFee {
  token?: TokenInfo
  amount: BigNumber
  maxAmount?: BigNumber
  /** Only of the app's fee. */
  percentage?: BigNumber
}

export interface SwapFees {
  networkFee?: SwapFee
  appFee?: SwapFee
  crossChainFee?: SwapFee
}

export interface CurrentSwap {
  id: string
  /** "idle" when it was cancelled, or is left to the watcher of pending transactions. */
  status: 'started' | 'success' | 'error' | 'idle'
}

export interface SwapStartPayload {
  swapId: string
  quote: QuoteTerms & {
    /** In the order of sending: an approval where one is needed, then the swap. */
    preparedTransactions: SerializablePreparedTransaction[]
    swapType: SwapType
  }
  userInput: {
    fromTokenId: string
    toTokenId: string
    /** In whole tokens. */
    swapAmount: Record<Field, string>
    /** The one whose amount is fixed. */
    updatedField: Field
  }
  areSwapTokensShuffled: boolean
}

export interface SwapSuccessPayload {
  swapId: string
  fromTokenId: string
  toTokenId: string
  transactionHash: string
  networkId: NetworkId
}
