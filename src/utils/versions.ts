/**
 * Compares version texts part by part, by the digits that each part begins with: 1 when a is newer, -1 when b is. A
 * part without digits decides nothing. Of two that are alike so far the longer one is newer.
 */
export function compareVersion(a: string, b: string): number {
  const partsA = a.split('.')
  const partsB = b.split('.')
  const shared = partsA.slice(0, partsB.length)
  const differences = shared.map((part, index) => parseInt(part, 10) - parseInt(partsB[index]!, 10))
  return Math.sign(differences.find((difference) => difference) ?? partsA.length - partsB.length)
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
