import type BigNumber from 'bignumber.js'
import type { TokenInfo } from 'src/tokens/types'
import type { Address, Hex } from 'viem'

/** The flow that prepares a transaction, as analytics events name it. */
export type TransactionOrigin =
  | 'send'
  | 'swap'
  | 'wallet-connect'
  | 'shortcut'
  | 'jumpstart-send'
  | 'jumpstart-claim'
  | 'earn-withdraw'
  | `earn-${string}`

/** A transaction as a feature asks for it. Amounts are in the token's smallest unit. */
export interface BaseTransaction {
  from: Address
  to: Address
  data?: Hex
  value?: bigint
  /** A limit that is known already, such as that of a swap quote. */
  gas?: bigint
  /** What it will probably use, when that is less than `gas`. */
  _estimatedGasUse?: bigint
  /** Only of a transaction that a dapp sends itself. All others get theirs at sending. */
  nonce?: number
}

/** The same with all that signing needs but the nonce. What begins with "_" only serves estimates. */
export interface PreparedTransaction extends BaseTransaction {
  maxFeePerGas?: bigint
  maxPriorityFeePerGas?: bigint
  /** Only on Celo, when another token than the native one pays. */
  feeCurrency?: Address
  _baseFeePerGas?: bigint
  /** Only on Optimism and Base: what its bytes will probably cost, beside the gas. */
  _l1Fee?: bigint
}

/** In whole tokens. */
export type PreparedTransactionsResult =
  | {
      type: 'possible'
      transactions: PreparedTransaction[]
      feeCurrency: TokenInfo
    }
  | {
      type: 'need-decrease-spend-amount-for-gas'
      feeCurrency: TokenInfo
      maxGasFeeInDecimal: BigNumber
      estimatedGasFeeInDecimal: BigNumber
      decreasedSpendAmount: BigNumber
    }
  | { type: 'not-enough-balance-for-gas'; feeCurrencies: TokenInfo[] }

export type AmountField =
  | 'value'
  | 'gas'
  | 'maxFeePerGas'
  | 'maxPriorityFeePerGas'
  | '_estimatedGasUse'
  | '_baseFeePerGas'
  | '_l1Fee'

/** For the state and for route parameters: amounts as decimal texts. */
export type SerializablePreparedTransaction = Omit<PreparedTransaction, AmountField> & {
  [Field in AmountField]?: string
}
