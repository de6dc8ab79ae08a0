// The transforms of a style, in the plane.
import type { Frame, Size } from './types'

/** Where a point goes: to x = ax + cy + e and y = bx + dy + f. */
export type Matrix = [number, number, number, number, number, number]

const shift = (x: number, y: number): Matrix => [1, 0, 0, 1, x, y]
const stretch = (x: number, y: number): Matrix => [x, 0, 0, y, 0, 0]

function turn(angle: number | string): Matrix {
  const number = Number.parseFloat(String(angle))
  const radians = String(angle).endsWith('deg') ? (number * Math.PI) / 180 : number
  return [Math.cos(radians), Math.sin(radians), -Math.sin(radians), Math.cos(radians), 0, 0]
}

/** The inner one comes first. */
export const multiply = (outer: Matrix, inner: Matrix): Matrix => {
  const [a, b, c, d, e, f] = outer
  const [g, h, i, j, k, l] = inner
  return [
    a * g + c * h,
    b * g + d * h,
    a * i + c * j,
    b * i + d * j,
    a * k + c * l + e,
    b * k + d * l + f,
  ]
}

type Length = number | `${number}%`
const lengthOf = (length: Length, whole: number) =>
  typeof length === 'number' ? length : (Number.parseFloat(length) / 100) * whole

const steps: Record<string, (value: never, size: Size) => Matrix> = {
  translateX: (x: Length, { width }) => shift(lengthOf(x, width), 0),
  translateY: (y: Length, { height }) => shift(0, lengthOf(y, height)),
  scale: (by: number) => stretch(by, by),
  scaleX: (by: number) => stretch(by, 1),
  scaleY: (by: number) => stretch(1, by),
  rotate: turn,
  rotateZ: turn,
}

/** From the points of a view to its parent's. */
export function matrixIn({ x, y, width, height }: Frame, transform: unknown): Matrix {
  const own = (Array.isArray(transform) ? transform : []).flatMap((step) =>
    Object.entries(step).map(([name, value]) =>
      steps[name] ? steps[name](value as never, { width, height }) : shift(0, 0)
    )
  )
  const middle = shift(x + width / 2, y + height / 2)
  return [middle, ...own, shift(-width / 2, -height / 2)].reduce(multiply)
}

/** The least upright rectangle around it. */
export function outline([a, b, c, d, e, f]: Matrix, { width, height }: Size): Frame {
  const ends = (alongWidth: number, alongHeight: number, start: number) => {
    const [low, high] = [alongWidth * width, alongHeight * height].reduce(
      ([least, most], way) => [least! + Math.min(0, way), most! + Math.max(0, way)],
      [start, start]
    )
    return { start: low!, length: high! - low! }
  }
  const across = ends(a, c, e)
  const down = ends(b, d, f)
  return { x: across.start, y: down.start, width: across.length, height: down.length }
}
