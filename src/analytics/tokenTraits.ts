/*
 * Turns token balances into flat traits: amounts in one group, yes-or-no flags in the other. The
 * held tokens are priced and sorted once, and the totals, the flags per network and the list of
 * other tokens all draw on that result. Fee tokens come from the full list instead, so one with a
 * zero balance is still reported.
 */
import BigNumber from 'bignumber.js'
import type { NetworkId } from 'src/transactions/types'

/** What the traits need to know of a token. */
interface Token {
  tokenId: string
  networkId: NetworkId
  symbol: string
  address: string | null
  balance: BigNumber
  priceUsd: BigNumber | null
  isNative?: boolean
  isFeeCurrency?: boolean
}

/** "celo-mainnet" becomes "CeloMainnet". */
const inKey = (networkId: NetworkId) =>
  networkId
    .split('-')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join('')

/**
 * A token without a price is worth 0 here, but still counts as held.
 */
const valueUsd = ({ balance, priceUsd }: Token) => balance.times(priceUsd ?? 0)

/**
 * A single NaN would make the whole sum NaN, so such values are left out.
 */
const sum = (values: BigNumber[]) =>
  values.filter((value) => !value.isNaN()).reduce((a, b) => a.plus(b), new BigNumber(0))

/**
 * What the wallet holds, for the user's analytics profile. `tokens` are all tokens with a known balance,
 * `held` those of which there is some.
 */
export function tokenTraits(tokens: Token[], held: Token[], networkIds: NetworkId[]) {
  // `comparedTo` gives `null` when a value is NaN; the pair then counts as equal.
  const byValue = held
    .map((token) => ({ token, value: valueUsd(token) }))
    .sort((a, b) => b.value.comparedTo(a.value) ?? 0)
  const heldOn = (networkId: NetworkId) =>
    byValue.filter(({ token }) => token.networkId === networkId)

  const feeTokens = tokens.filter(({ isNative, isFeeCurrency }) => isNative || isFeeCurrency)
  // Fee tokens get a key of their own below, so the list of others must skip them.
  const feeTokenIds = new Set(feeTokens.map(({ tokenId }) => tokenId))
  const otherTenTokens = byValue
    .filter(({ token }) => !feeTokenIds.has(token.tokenId))
    .slice(0, 10)
    .map(({ token: { symbol, address, balance } }) => {
      // Rounded down, so the amount is never overstated: 1.234567 becomes "1.23456" and 0.000004
      // becomes "0".
      const amount = balance.decimalPlaces(5, BigNumber.ROUND_DOWN).toFixed()
      return `${symbol || address}:${amount}`
    })

  const totalBalanceUsd = sum(byValue.map(({ value }) => value))
  return {
    totalBalanceUsd,
    amounts: {
      totalBalanceUsd: totalBalanceUsd.toNumber(),
      ...Object.fromEntries(
        networkIds.map((networkId) => [
          `total${inKey(networkId)}BalanceUsd`,
          sum(heldOn(networkId).map(({ value }) => value)).toNumber(),
        ])
      ),
      tokenCount: held.length,
      otherTenTokens: otherTenTokens.join(','),
      ...Object.fromEntries(
        feeTokens
          .filter(({ symbol }) => symbol)
          .map(({ symbol, balance }) => [`${symbol.toLowerCase()}Balance`, balance.toNumber()])
      ),
    },
    flags: {
      hasTokenBalance: held.length > 0,
      ...Object.fromEntries(
        networkIds.map((networkId) => [
          `has${inKey(networkId)}TokenBalance`,
          heldOn(networkId).length > 0,
        ])
      ),
    },
  }
}
