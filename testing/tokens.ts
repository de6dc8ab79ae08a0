import BigNumber from 'bignumber.js'
import { tokenInfo as listed } from 'services/api/data'
import { tokens } from 'services/tokens'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import type { StoredTokenBalance, StoredTokenBalances, TokenInfo } from 'src/tokens/types'
import { NetworkId } from 'src/web3/networks'
import type { StateOverrides } from 'testing/state'

const CELO = NetworkId['celo-alfajores']

/** A token of the local chains, as a refresh stores it for a new wallet: `localToken('cUSD')`. */
export function localToken(
  symbol: string,
  details: Partial<StoredTokenBalance> = {}
): StoredTokenBalance {
  const { networkId = CELO } = details
  const token = tokens.find((each) => each.symbol === symbol && each.networkId === networkId)
  if (!token) throw new Error(`There is no ${symbol} on ${networkId}`)
  const stored = listed(token, 'https://example.com') as Omit<StoredTokenBalance, 'balance'>
  return { ...stored, balance: token.gift, ...details }
}

/** A token that no chain knows: the wallet holds one, worth two dollars. */
export const madeUpToken = (
  symbol: string,
  details: Partial<StoredTokenBalance> = {}
): StoredTokenBalance => ({
  tokenId: `${details.networkId ?? CELO}:${details.address ?? symbol}`,
  networkId: CELO,
  address: symbol,
  symbol,
  name: symbol,
  decimals: 18,
  balance: '1',
  priceUsd: '2',
  priceFetchedAt: Date.now(),
  ...details,
})

/** The token as selectors give it, for what takes tokens as arguments. */
export function asTokenInfo(token: StoredTokenBalance): TokenInfo {
  const priceUsd = token.priceUsd ? new BigNumber(token.priceUsd) : null
  const balance = new BigNumber(token.balance ?? 0)
  return { ...token, balance, priceUsd, lastKnownPriceUsd: priceUsd }
}

export const byTokenId = (...list: StoredTokenBalance[]): StoredTokenBalances =>
  Object.fromEntries(list.map((token) => [token.tokenId, token]))

/** The state of a wallet that holds these tokens and counts in dollars. */
export const holding = (...list: StoredTokenBalance[]): StateOverrides => ({
  tokens: { tokenBalances: byTokenId(...list) },
  localCurrency: {
    usdToLocalRate: '1',
    fetchedCurrencyCode: LocalCurrencyCode.USD,
    preferredCurrencyCode: LocalCurrencyCode.USD,
  },
})
