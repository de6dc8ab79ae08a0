import type { Frame } from './types'

/** How far two places lie over each other. */
export function overlap(one: Frame, other: Frame) {
  const along = (at: 'x' | 'y', size: 'width' | 'height') =>
    Math.min(one[at] + one[size], other[at] + other[size]) - Math.max(one[at], other[at])
  return { width: along('x', 'width'), height: along('y', 'height') }
}

export function common(one: Frame, other: Frame): Frame {
  const { width, height } = overlap(one, other)
  return { x: Math.max(one.x, other.x), y: Math.max(one.y, other.y), width, height }
}
