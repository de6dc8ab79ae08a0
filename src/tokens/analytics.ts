import { usdBalance } from 'src/tokens/facts'
import type { TokenInfo } from 'src/tokens/types'

export function tokenSymbolToAnalyticsCurrency(symbol: string): string {
  if (symbol === 'cREAL') return 'cReal'
  return symbol === 'CELO' ? 'cGLD' : symbol
}

/** What events about a token say of it. */
export const getTokenAnalyticsProps = (token: TokenInfo) => ({
  symbol: token.symbol,
  address: token.address,
  balanceUsd: usdBalance(token).toNumber(),
  networkId: token.networkId,
  tokenId: token.tokenId,
})
