interface Point {
  x: number
  y: number
}

/**
 * An SVG path through all points, smooth and yet never above or below two neighbours between them, so
 * that it shows no price that never was (Fritsch and Carlson's interpolation, points from left to right).
 */
export function monotonePath(points: Point[]): string {
  const slopes = points.slice(1).map(({ x, y }, i) => (y - points[i]!.y) / (x - points[i]!.x))
  const tangents = points.map((_, i) => {
    const before = slopes[i - 1] ?? slopes[i] ?? 0
    const after = slopes[i] ?? before
    return before * after <= 0 ? 0 : (2 * before * after) / (before + after)
  })
  return points
    .map(({ x, y }, i) => {
      const previous = points[i - 1]
      if (!previous) return `M${x},${y}`
      const third = (x - previous.x) / 3
      const control1 = `${previous.x + third},${previous.y + third * tangents[i - 1]!}`
      const control2 = `${x - third},${y - third * tangents[i]!}`
      return `C${control1},${control2},${x},${y}`
    })
    .join('')
}
