import BigNumber from 'bignumber.js'
import { STABLE_TRANSACTION_MIN_AMOUNT, TOKEN_MIN_AMOUNT } from 'src/config'
import type { TokenInfo } from 'src/tokens/types'
import { ONE_DAY_IN_MILLIS, ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { networkConfig } from 'src/web3/networkConfig'

export const isNativeTokenBalance = (token: Pick<TokenInfo, 'isNative'>): boolean =>
  !!token.isNative

export const tokenBalanceHasAddress = <Token extends { address?: string | null }>(
  token: Token
): token is Token & { address: string } => !!token.address

/** The token can pay network fees, in one way or another. */
export const isFeeCurrency = (
  token?: Pick<TokenInfo, 'isNative' | 'isFeeCurrency' | 'feeCurrencyAdapterAddress'>
): boolean => !!(token?.isNative || token?.isFeeCurrency || token?.feeCurrencyAdapterAddress)

/** What is held counts from here on; less is dust that no fee could move. */
export const isHeld = (token: Pick<TokenInfo, 'balance'>) => token.balance.gt(TOKEN_MIN_AMOUNT)

export const isWorthSomething = (valueUsd: BigNumber) => valueUsd.gt(STABLE_TRANSACTION_MIN_AMOUNT)

/** Null for what the service sends in place of a price that it doesn't know. */
export function readPrice(price: BigNumber.Value | null | undefined): BigNumber | null {
  const value = new BigNumber(price ?? Number.NaN)
  return value.isFinite() && value.gte(0) ? value : null
}

/** In US dollars; 0 without a current price. */
export const usdBalance = (token: Pick<TokenInfo, 'balance' | 'priceUsd'>): BigNumber =>
  token.balance.times(token.priceUsd ?? 0)

export const tokenSupportsComments = (token?: TokenInfo): boolean =>
  !!token?.canTransferWithComment &&
  token.symbol !== 'CELO' &&
  token.networkId === networkConfig.defaultNetworkId

/** Whether the price of "yesterday" is a day old, give or take an hour. */
export function isHistoricalPriceUpdated(token: TokenInfo): boolean {
  const lastDay = token.historicalPricesUsd?.lastDay
  const yesterday = Date.now() - ONE_DAY_IN_MILLIS
  return !!lastDay && Math.abs(lastDay.at - yesterday) < ONE_HOUR_IN_MILLIS
}
