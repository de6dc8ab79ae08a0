import type { BigNumber } from 'bignumber.js'
import type { PriceHistoryPoint } from 'src/priceHistory/slice'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'

export interface ChartPoint {
  /** In the local currency; 0 while there is no exchange rate. */
  amount: number
  displayValue: string
  /** In ms. */
  priceFetchedAt: number
}

interface Options {
  /** Oldest first. */
  prices: PriceHistoryPoint[]
  /** In hours. */
  step?: number
  toLocalAmount: (priceUsd: BigNumber.Value) => BigNumber | null
  format: (amount: BigNumber) => string
}

/** One price for each step, and always the first, the last, the highest and the lowest. */
export function createChartData({
  prices,
  step = 6,
  toLocalAmount,
  format,
}: Options): ChartPoint[] {
  const [first, last] = [prices[0], prices.at(-1)]
  if (!first || !last) return []

  let highest = first
  let lowest = first
  let lastKeptAt = Number.NEGATIVE_INFINITY
  const kept = new Set<PriceHistoryPoint>()
  for (const point of prices) {
    if (Number(point.priceUsd) > Number(highest.priceUsd)) highest = point
    if (Number(point.priceUsd) < Number(lowest.priceUsd)) lowest = point
    if (point.priceFetchedAt - lastKeptAt >= step * ONE_HOUR_IN_MILLIS) {
      kept.add(point)
      lastKeptAt = point.priceFetchedAt
    }
  }
  const points = [...kept.add(last).add(highest).add(lowest)].sort(
    (a, b) => a.priceFetchedAt - b.priceFetchedAt
  )
  return points
    .filter((point, index) => point.priceFetchedAt !== points[index - 1]?.priceFetchedAt)
    .map(({ priceUsd, priceFetchedAt }) => {
      const amount = toLocalAmount(priceUsd)
      return {
        amount: amount?.toNumber() ?? 0,
        displayValue: amount ? format(amount) : '',
        priceFetchedAt,
      }
    })
}
