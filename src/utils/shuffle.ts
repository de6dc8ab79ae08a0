import { calculateSha256Hash } from 'src/utils/hash'

/**
 * Orders records by the hash of one of their fields and the seed: the same for one user at every
 * call, different between users. Of records with the same field value only the last one stays.
 */
export function deterministicShuffle<T>(
  items: readonly T[],
  key: { [K in keyof T]: T[K] extends string ? K : never }[keyof T],
  seed: string
): T[] {
  const byHash = new Map(
    items.map((item) => [calculateSha256Hash(`${item[key as keyof T]}${seed}`), item])
  )
  return [...byHash.keys()].sort().map((hash) => byHash.get(hash)!)
}

/** Reorders the array itself; the same seed gives the same order. */
export function shuffle<T>(array: T[], seed: string): T[] {
  const random = seededRandom(seed)
  for (let remaining = array.length; remaining > 0; ) {
    const picked = Math.floor(random() * remaining)
    remaining--
    ;[array[remaining], array[picked]] = [array[picked]!, array[remaining]!]
  }
  return array
}

/** mulberry32, seeded with the first 32 bits of the seed's hash. */
function seededRandom(seed: string): () => number {
  let state = parseInt(calculateSha256Hash(seed).slice(0, 8), 16)
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}
