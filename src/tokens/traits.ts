/*
 * Condenses the token list into flat analytics traits: amounts and yes-or-no flags, in total and
 * per network. Held tokens are filtered and sorted once, and most figures derive from that list.
 */
import BigNumber from 'bignumber.js'
import { isHeld, usdBalance } from 'src/tokens/facts'
import { sortByUsdBalance } from 'src/tokens/orders'
import type { TokenInfo } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'

/** "celo-mainnet" becomes "CeloMainnet". */
const inKey = (networkId: NetworkId) =>
  networkId
    .split('-')
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join('')

/**
 * The leading 0 gives an empty list a total of 0. A single NaN would spoil the whole sum, so those
 * values are left out.
 */
const totalUsd = (tokens: TokenInfo[]) =>
  BigNumber.sum(0, ...tokens.map(usdBalance).filter((value) => !value.isNaN()))

/** What the wallet holds on these networks, for the user's analytics profile. */
export function tokenTraits(tokens: TokenInfo[], networkIds: NetworkId[]) {
  // The order matters below, where the first ten are taken.
  const held = tokens.filter(isHeld).sort(sortByUsdBalance)
  const heldOn = (networkId: NetworkId) => held.filter((token) => token.networkId === networkId)

  const paysFees = ({ isNative, isFeeCurrency }: TokenInfo) => isNative || isFeeCurrency
  const otherTenTokens = held
    .filter((token) => !paysFees(token))
    .slice(0, 10)
    .map(({ symbol, address, balance }) => {
      // Rounded down so as not to overstate: 1.2345678 becomes "1.23456". toFixed avoids exponents
      // for tiny or huge amounts.
      const amount = balance.decimalPlaces(5, BigNumber.ROUND_DOWN).toFixed()
      return `${symbol || address}:${amount}`
    })

  // The balances by symbol come from all tokens, not just held ones, so a fee token with a balance
  // of 0 is reported too.
  return {
    amounts: {
      totalBalanceUsd: totalUsd(held).toNumber(),
      ...Object.fromEntries(
        networkIds.map((networkId) => [
          `total${inKey(networkId)}BalanceUsd`,
          totalUsd(heldOn(networkId)).toNumber(),
        ])
      ),
      tokenCount: held.length,
      otherTenTokens: otherTenTokens.join(','),
      ...Object.fromEntries(
        tokens
          .filter((token) => paysFees(token) && token.symbol)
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
