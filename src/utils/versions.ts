/**
 * Compares version texts part by part: 1 when a is newer, -1 when b is. A missing part is zero. One without
 * leading digits makes the rest meaningless, and that decides nothing: a typing error must shut nobody out.
 */
export function compareVersion(a: string, b: string): -1 | 0 | 1 {
  const partsA = a.split('.')
  const partsB = b.split('.')
  for (let i = 0; i < Math.max(partsA.length, partsB.length); i++) {
    const difference = parseInt(partsA[i] ?? '0', 10) - parseInt(partsB[i] ?? '0', 10)
    if (difference > 0) return 1
    if (difference < 0) return -1
    if (Number.isNaN(difference)) return 0
  }
  return 0
}

export function isVersionBelowMinimum(version: string, minimum: string): boolean {
  return compareVersion(version, minimum) === -1
}

/** Both bounds belong to the range, and either may be left out. */
export function isVersionInRange(version: string, minimum?: string, maximum?: string): boolean {
  return !(
    (minimum && compareVersion(version, minimum) < 0) ||
    (maximum && compareVersion(version, maximum) > 0)
  )
}
