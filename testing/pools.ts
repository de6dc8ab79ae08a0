import type { EarnDataProps, EarnPosition, Position, PositionToken } from 'src/positions/types'
import type { StoredTokenBalance } from 'src/tokens/types'
import type { StateOverrides } from 'testing/state'

export const positionToken = (
  { tokenId, networkId, address = null, symbol, decimals, priceUsd = '0' }: StoredTokenBalance,
  details: Partial<PositionToken> = {}
): PositionToken => ({
  ...{ type: 'base-token', tokenId, networkId, address, symbol, decimals, priceUsd },
  balance: '0',
  ...details,
})

/** A pool that no chain knows, for this token. The wallet has no share; one is worth a dollar. */
export function madeUpPool(
  token: StoredTokenBalance,
  {
    dataProps,
    ...details
  }: Partial<Omit<EarnPosition, 'dataProps'>> & { dataProps?: Partial<EarnDataProps> } = {}
): EarnPosition {
  const id = `${token.tokenId}:pool`
  return {
    type: 'app-token',
    positionId: id,
    tokenId: id,
    appId: 'vault',
    appName: 'Vault',
    networkId: token.networkId,
    address: '0xpool',
    symbol: `v${token.symbol}`,
    decimals: 18,
    balance: '0',
    priceUsd: '1',
    pricePerShare: ['1'],
    displayProps: { title: `${token.symbol} pool`, description: '', imageUrl: '' },
    tokens: [positionToken(token)],
    availableShortcutIds: ['deposit', 'swap-deposit', 'withdraw'],
    ...details,
    dataProps: {
      depositTokenId: token.tokenId,
      withdrawTokenId: id,
      claimType: 'earnings',
      earningItems: [],
      yieldRates: [],
      ...dataProps,
    },
  }
}

/** The state after a fetch that has just brought these. They show while "show_positions" is on. */
export const withPositions = (...positions: Position[]): StateOverrides => ({
  positions: {
    positions,
    earnPositionIds: positions.filter((one) => 'dataProps' in one).map((one) => one.positionId),
    positionsFetchedAt: Date.now(),
  },
})
