/*
 * Sums up positions as flat numbers and short texts such as "app:12.35,other:3.00".
 */
import BigNumber from 'bignumber.js'
import { getPositionBalanceUsd } from 'src/positions/selectors'
import type { Position } from 'src/positions/types'

/**
 * Cuts without sorting, so callers must pass entries in order. A value of 12.345 is written as
 * 12.35.
 */
const firstTen = (entries: [name: string, valueUsd: BigNumber][]) =>
  entries
    .slice(0, 10)
    .map(([name, valueUsd]) => `${name}:${valueUsd.toFixed(2, BigNumber.ROUND_HALF_UP)}`)
    .join(',')

/** The user's positions in dapps, for their analytics profile. Expects the highest value first. */
export function positionTraits(positions: Position[], totalUsd: BigNumber | null) {
  // Totals per app can rank differently from single positions: with 10 in one app and 8 and 6 in
  // another, the second leads with 14. That is why they are sorted again below.
  const byApp = new Map<string, BigNumber>()
  for (const position of positions) {
    const { appId } = position
    byApp.set(appId, getPositionBalanceUsd(position).plus(byApp.get(appId) ?? 0))
  }
  return {
    totalPositionsBalanceUsd: totalUsd?.toNumber() ?? 0,
    positionsCount: positions.length,
    topTenPositions: firstTen(
      positions.map((position) => [
        `${position.appId}-${position.displayProps?.title?.slice(0, 20) ?? ''}`,
        getPositionBalanceUsd(position),
      ])
    ),
    positionsAppsCount: byApp.size,
    positionsTopTenApps: firstTen([...byApp].sort(([, a], [, b]) => b.comparedTo(a) ?? 0)),
  }
}
