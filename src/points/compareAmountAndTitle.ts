import type { PointsActivity } from 'src/points/types'

type Card = PointsActivity & { title: string }

/** An amount that has never changed comes after all that have. */
const increaseOf = (card: Card) =>
  card.pointsAmount - (card.previousPointsAmount ?? Number.POSITIVE_INFINITY)

/** What earns most comes first, then what has risen most, then the alphabet. */
export function compareAmountAndTitle(a: Card, b: Card): number {
  if (a.pointsAmount !== b.pointsAmount) return b.pointsAmount - a.pointsAmount
  if (increaseOf(a) !== increaseOf(b)) return increaseOf(a) > increaseOf(b) ? -1 : 1
  return a.title.localeCompare(b.title)
}
