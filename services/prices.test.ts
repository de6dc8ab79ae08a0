/** @jest-environment node */
import { priceAt } from './prices'
import { tokens } from './tokens'

const DAY = 24 * 3600_000
const now = Date.UTC(2026, 0, 15, 9, 30)

/** The last 30 days, as shares of the price now. */
function month(symbol: string, seenAt = now) {
  const token = tokens.find((token) => token.symbol === symbol)!
  // Index 0 is the price at `now`, index 30 the one thirty days before it.
  const prices = Array.from({ length: 31 }, (_, days) => priceAt(token, now - days * DAY, seenAt))
  return prices.map((price) => Number(price) / Number(prices[0]))
}

test.each([
  ['ETH', 0.03, 0.6],
  ['CELO', 0.03, 0.6],
  ['cEUR', 0.003, 0.08],
  ['USDC', 0.0001, 0.003],
])('%s moves as its kind does, and its past keeps its shape', (symbol, least, most) => {
  const shares = month(symbol)
  const range = Math.max(...shares) - Math.min(...shares)
  expect(range).toBeGreaterThan(least)
  expect(range).toBeLessThan(most)
  // Seen three days later, every price is scaled by one common factor, which dividing by the first
  // price cancels. Four digits leave room for the rounding in `priceAt`.
  expect(month(symbol, now + 3 * DAY)).toEqual(shares.map((share) => expect.closeTo(share, 4)))
})

test('no two tokens have the same change today', () => {
  // Index 1 is yesterday's price as a share of today's.
  const changes = ['ETH', 'CELO', 'POL'].map((symbol) => month(symbol)[1]!.toFixed(3))
  expect(new Set(changes).size).toBe(3)
})
