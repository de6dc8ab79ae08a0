import { createHash } from 'node:crypto'
import type { Token } from './tokens'

const HOUR = 3600_000
/** Swings of 1, 2, 4, … 2048 hours. */
const SPANS = Array.from({ length: 12 }, (_, index) => 2 ** index)

/** Always the same number between -1 and 1 for the same seed. */
const noise = (seed: string) => createHash('sha1').update(seed).digest().readInt32BE() / 2 ** 31

/** A random walk that can be read at any hour: slow swings are wide, quick ones narrow. */
function walk(symbol: string, hour: number, spans: number[]) {
  return spans.reduce((sum, span) => {
    const step = Math.floor(hour / span)
    const [from, to] = [step, step + 1].map((at) => noise(`${symbol} ${span} ${at}`))
    return sum + Math.sqrt(span) * (from! + (to! - from!) * (hour / span - step))
  }, 0)
}

/**
 * What a token cost at a time. Each symbol has a walk of its own, the same on every network and at
 * every start, which ends `now` at the token's listed price.
 */
export function priceAt({ symbol, priceUsd, isStableCoin }: Token, time: number, now: number) {
  // A coin that stands for a dollar only trembles; one for another currency drifts with it.
  const isDollar = isStableCoin && priceUsd === 1
  const spans = isDollar ? SPANS.slice(0, 4) : SPANS
  const hourlySwing = isDollar ? 0.0001 : isStableCoin ? 0.0006 : 0.004
  const distance = walk(symbol, time / HOUR, spans) - walk(symbol, now / HOUR, spans)
  return (priceUsd * Math.exp(hourlySwing * distance)).toPrecision(6)
}
