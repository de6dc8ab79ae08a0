import BigNumber from 'bignumber.js'
import { createChartData } from 'src/priceHistory/createChartData'
import { monotonePath } from 'src/priceHistory/monotonePath'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'

const prices = Array.from({ length: 30 * 24 }, (_, hour) => ({
  priceUsd: hour === 100 ? '101' : hour === 401 ? '8.5' : String(9 + (hour % 7) / 2),
  priceFetchedAt: hour * ONE_HOUR_IN_MILLIS,
}))

test('a thinned history keeps its ends and the extremes between two steps', () => {
  const points = createChartData({
    prices,
    step: 12,
    toLocalAmount: (priceUsd) => new BigNumber(priceUsd).times(2),
    format: (amount) => `€${amount}`,
  })
  const hours = points.map(({ priceFetchedAt }) => priceFetchedAt / ONE_HOUR_IN_MILLIS)
  const steps = Array.from({ length: 60 }, (_, index) => index * 12)
  expect(hours).toEqual([...steps, 100, 401, 719].sort((a, b) => a - b))
  const amounts = points.map(({ amount }) => amount)
  expect([Math.max(...amounts), Math.min(...amounts)]).toEqual([202, 17])
  expect(points.find(({ amount }) => amount === 202)?.displayValue).toBe('€202')
})

test('the curve between two prices stays between them', () => {
  const points = [5, 1, 1, 9, 8.9, 2, 7].map((y, x) => ({ x: 10 * x, y }))
  const numbers = monotonePath(points)
    .match(/-?[\d.]+/g)!
    .map(Number)
  // After the start, three pairs for each curve: two control points, which bound it, and its end.
  for (let curve = 0; curve < points.length - 1; curve++) {
    const [low, high] = [points[curve]!.y, points[curve + 1]!.y].sort((a, b) => a - b)
    const [, control1, , control2, , end] = numbers.slice(2 + 6 * curve, 8 + 6 * curve)
    expect(end).toBe(points[curve + 1]!.y)
    for (const y of [control1!, control2!]) {
      expect(y).toBeGreaterThanOrEqual(low! - 1e-9)
      expect(y).toBeLessThanOrEqual(high! + 1e-9)
    }
  }
})
