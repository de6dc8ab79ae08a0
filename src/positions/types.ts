import type { NetworkId } from 'src/web3/networks'

// Amounts are in whole tokens. Amounts and prices are decimal texts.

/** A token inside a position, at any depth. */
export interface PositionToken {
  /** "app-token" for a share of a pool, which then has tokens of its own. */
  type: string
  tokenId: string
  networkId: NetworkId
  address: string | null
  symbol: string
  decimals: number
  balance: string
  priceUsd: string
  /** "claimable" for a reward that waits to be claimed. */
  category?: string
  tokens?: PositionToken[]
}

interface BasePosition {
  positionId: string
  appId: string
  appName: string
  networkId: NetworkId
  address: string
  displayProps: {
    title: string
    description: string
    imageUrl: string
    /** The app's page for this position. */
    manageUrl?: string
  }
  tokens: PositionToken[]
  availableShortcutIds: string[]
  /** Further fields for the request that triggers a shortcut, by the shortcut's id. */
  shortcutTriggerArgs?: Record<string, Record<string, unknown> | undefined>
}

/** A position that is itself a token: a share of a pool. */
interface AppTokenPosition extends BasePosition {
  type: 'app-token'
  tokenId: string
  symbol: string
  decimals: number
  balance: string
  priceUsd: string
  /** The first one says how many of the deposited token one share is worth. */
  pricePerShare: string[]
  dataProps?: EarnDataProps
}

/** Holdings inside an app's contract, valued as a whole. */
interface ContractPosition extends BasePosition {
  type: 'contract-position'
  balanceUsd: string
}

/** What the wallet has in an app: a share of a pool, staked or lent money, rewards. */
export type Position = AppTokenPosition | ContractPosition

export interface EarningItem {
  amount: string
  label: string
  tokenId: string
  /** The pool's balance already contains the amount. */
  includedInPoolBalance?: boolean
}

interface YieldRate {
  /** Per year. */
  percentage: number
  label: string
  tokenId: string
}

export interface SafetyRisk {
  isPositive: boolean
  title: string
  category: string
}

export interface EarnDataProps {
  depositTokenId: string
  /** The share that a withdrawal spends. */
  withdrawTokenId: string
  /** The positions that hold this pool's rewards. */
  rewardsPositionIds?: string[]
  withdrawalIncludesClaim?: boolean
  /** "rewards", or another word for what the pool pays out. */
  claimType: string
  termsUrl?: string
  manageUrl?: string
  /** What lies in the whole pool, in US dollars. */
  tvl?: string | number
  earningItems: EarningItem[]
  yieldRates: YieldRate[]
  dailyYieldRatePercentage?: number
  /** The levels that the app knows are "low", "medium" and "high". */
  safety?: { level: string; risks: SafetyRisk[] }
  contractCreatedAt?: string
  /** The deposit and its earnings can only be shown together. */
  cantSeparateCompoundedInterest?: boolean
}

/** A pool that the wallet can earn with, whether it holds a share or not. */
export type EarnPosition = AppTokenPosition & { dataProps: EarnDataProps }

/** Something that can be done in an app with one tap. */
export interface Shortcut {
  id: string
  appId: string
  networkIds: NetworkId[]
  /** "claim" for shortcuts that claim a reward. */
  category: string
}

/** A transaction that the service prepared for a shortcut; numbers are integer texts. */
export interface RawShortcutTransaction {
  from: string
  to: string
  data: string
  value?: string
  gas?: string
  estimatedGasUse?: string
}

/** The swap inside a deposit of another token. */
export interface SwapTransaction {
  /** How many of the deposit token one of the other token buys. */
  price: string
  appFeePercentageIncludedInPrice?: string
}

export type ShortcutStatus =
  'idle' | 'loading' | 'pendingAccept' | 'accepting' | 'success' | 'error'

/** One run of a shortcut. */
export interface TriggeredShortcut {
  status: ShortcutStatus
  appName: string
  /** The address of the app's logo. */
  appImage: string
  appId: string
  networkId: NetworkId
  shortcutId: string
  /** Empty until the service has answered. */
  transactions: RawShortcutTransaction[]
  /** Of the transaction that claims, once it is out. */
  hash?: string
}

export interface ClaimableShortcut extends Shortcut {
  claimableTokens: PositionToken[]
}

/** A reward that waits in a position. */
export type ClaimablePosition = (
  | Omit<AppTokenPosition, 'availableShortcutIds' | 'tokens'>
  | Omit<ContractPosition, 'availableShortcutIds' | 'tokens'>
) & { claimableShortcut: ClaimableShortcut; status: ShortcutStatus }
