/**
 * Compares version texts part by part: 1 when a is newer, -1 when b is. A part without leading digits
 * decides nothing, and 1.2.0 counts as newer than 1.2.
 */
export function compareVersion(a: string, b: string): -1 | 0 | 1 {
  const partsA = a.split('.')
  const partsB = b.split('.')
  for (let i = 0; i < Math.min(partsA.length, partsB.length); i++) {
    const difference = parseInt(partsA[i]!, 10) - parseInt(partsB[i]!, 10)
    if (difference > 0) return 1
    if (difference < 0) return -1
  }
  return Math.sign(partsA.length - partsB.length) as -1 | 0 | 1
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
