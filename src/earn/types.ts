import type { PreparedTransactionsResult, SerializablePreparedTransaction } from 'src/chain/types'
import type { EarnPosition, Position, PositionToken, SwapTransaction } from 'src/positions/types'
import type { TokenInfo } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'

/** The tabs of the earn home, in their order. */
export enum EarnTabType {
  AllPools = 0,
  MyPools = 1,
}

export type EarnTransactionStatus = 'idle' | 'loading' | 'success' | 'error'

export type EarnDepositMode = 'deposit' | 'swap-deposit'
/** What an amount is entered for. Each is also the id of the shortcut that does it. */
export type EarnEnterMode = EarnDepositMode | 'withdraw'
export type EarnConfirmationMode = 'Claim' | 'PartialWithdraw' | 'Exit'

/** The choices of a pool's sheets. */
export type EarnActionName =
  'Add' | 'Transfer' | 'CrossChainSwap' | 'Swap' | 'SwapAndDeposit' | EarnConfirmationMode
/** The cards of a pool, each of which has an explanation. */
export type PoolInfoType =
  'deposit' | 'yieldRate' | 'dailyYieldRate' | 'safetyScore' | 'tvl' | 'age'
export type TermsType = 'providerTermsAndConditions' | 'providerDocuments' | 'appTermsAndConditions'

export interface EarnPreparation {
  prepareTransactionsResult: PreparedTransactionsResult
  /** Only of a deposit that swaps first. */
  swapTransaction?: SwapTransaction
}

// Amounts are decimal texts, in whole tokens.

interface Preparing {
  pool: EarnPosition
  walletAddress: string
  hooksApiUrl: string
  /** Tried in this order. */
  feeCurrencies: TokenInfo[]
  /** Of what is spent, which for a withdrawal is shares. */
  amount: string
  /** The user asked for all shares. */
  useMax?: boolean
}

export interface PrepareArguments extends Preparing {
  /** What is spent. */
  token: TokenInfo
  shortcutId: EarnEnterMode
  /** With rewards that a withdrawal claims too. */
  rewardsPositions?: Position[]
}

/** Takes all shares unless `useMax` is false. */
export interface WithdrawAndClaimArguments extends Preparing {
  rewardsPositions: Position[]
  /** The deposit stays. */
  isClaimOnly?: boolean
}

export interface DepositRequest {
  pool: EarnPosition
  preparedTransactions: SerializablePreparedTransaction[]
  /** What goes into the pool, in its deposit token. */
  amount: string
  mode: EarnDepositMode
  /** What the user spends. */
  fromTokenId: string
  fromTokenAmount: string
}

/** Gets the rewards of one position, of which there may be several kinds. */
export interface RewardsClaim {
  preparedTransactions: SerializablePreparedTransaction[]
  rewardsTokens: Pick<PositionToken, 'tokenId' | 'balance'>[]
}

export interface WithdrawRequest {
  pool: EarnPosition
  /** The last one withdraws. None when the deposit stays. */
  preparedTransactions: SerializablePreparedTransaction[]
  /** Rewards to claim after the withdrawal. */
  claims: RewardsClaim[]
  /** In the deposit token; without it, the pool's balance. */
  amount?: string
}

export type WithdrawalPreparation = Pick<EarnPreparation, 'prepareTransactionsResult'> &
  Pick<WithdrawRequest, 'preparedTransactions' | 'claims'>

export interface DepositSuccess {
  /** Of the pool's deposit token. */
  tokenId: string
  networkId: NetworkId
  transactionHash: string
}
