import type { BigNumber } from 'bignumber.js'
import type { NetworkId } from 'src/web3/networks'

/**
 * What every record of a token says. A token's id is its network id, a colon and its contract's address
 * in lower case, or "native" in the address's place.
 */
interface TokenDetails {
  tokenId: string
  networkId: NetworkId
  /** Null for a native token without a contract. */
  address: string | null
  symbol: string
  name: string
  decimals: number
  imageUrl?: string
  networkIconUrl?: string
  infoUrl?: string
  /** The bridge that brought the token to its network. */
  bridge?: string
  /** When the service took the price, in ms. */
  priceFetchedAt?: number
  historicalPricesUsd?: { lastDay?: { price: BigNumber.Value; at: number } }
  isNative?: boolean
  /** The token's own contract can pay network fees. */
  isFeeCurrency?: boolean
  /** The contract through which the token pays network fees, and the decimals it counts them in. */
  feeCurrencyAdapterAddress?: string
  feeCurrencyAdapterDecimals?: number
  canTransferWithComment?: boolean
  isStableCoin?: boolean
  isSwappable?: boolean
  /** Swappable from this version of the app on. */
  minimumAppVersionToSwap?: string
  isCashInEligible?: boolean
  isCashOutEligible?: boolean
  showZeroBalance?: boolean
  /** Added by the user. */
  isManuallyImported?: boolean
}

/** A token as the state holds it. */
export interface StoredTokenBalance extends TokenDetails {
  /** In whole tokens, never with an exponent. Null when it isn't known. */
  balance: string | null
  priceUsd?: string
}

export type StoredTokenBalances = Record<string, StoredTokenBalance>

/** A token as all features read it. */
export interface TokenInfo extends TokenDetails {
  /** In whole tokens. */
  balance: BigNumber
  /** Null when the price is unknown or no longer current. */
  priceUsd: BigNumber | null
  /** The same price however old it is. */
  lastKnownPriceUsd: BigNumber | null
  /** The wallet holds none of it, but a position of the wallet contains it. */
  isFromPosition?: boolean
}

/** What a token's page offers to do with it. */
export enum TokenActionName {
  Send = 'Send',
  Swap = 'Swap',
  Add = 'Add',
  Withdraw = 'Withdraw',
  More = 'More',
  Transfer = 'Transfer',
}

/** The tabs of the wallet's assets. */
export enum AssetTabType {
  Tokens = 0,
  Collectibles = 1,
  Positions = 2,
}

/** Who asks for a token; for analytics. */
export enum TokenPickerOrigin {
  Send = 'Send',
  SwapFrom = 'Swap/From',
  SwapTo = 'Swap/To',
  CashIn = 'CashIn',
  CashOut = 'CashOut',
  Spend = 'Spend',
  Earn = 'Earn',
}
