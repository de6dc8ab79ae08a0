import BigNumber from 'bignumber.js'

/** A position in a dapp and its value in US dollars. */
interface ValuedPosition {
  appId: string
  title?: string
  valueUsd: BigNumber
}

const listed = (entries: [name: string, valueUsd: BigNumber][]) =>
  entries
    .slice(0, 10)
    .map(([name, valueUsd]) => `${name}:${valueUsd.toFixed(2, BigNumber.ROUND_HALF_UP)}`)
    .join(',')

/** The user's positions in dapps, for their analytics profile. Expects the highest value first. */
export function positionTraits(positions: ValuedPosition[], totalUsd: BigNumber | null) {
  const byApp = new Map<string, BigNumber>()
  for (const { appId, valueUsd } of positions) {
    byApp.set(appId, valueUsd.plus(byApp.get(appId) ?? 0))
  }
  return {
    totalPositionsBalanceUsd: totalUsd?.toNumber() ?? 0,
    positionsCount: positions.length,
    topTenPositions: listed(
      positions.map(({ appId, title = '', valueUsd }) => [
        `${appId}-${title.slice(0, 20)}`,
        valueUsd,
      ])
    ),
    positionsAppsCount: byApp.size,
    positionsTopTenApps: listed([...byApp].sort(([, a], [, b]) => b.comparedTo(a) ?? 0)),
  }
}
