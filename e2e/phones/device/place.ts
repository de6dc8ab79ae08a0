// Where views lie in the window.
import { layerOf, layOut } from './layout'
import { type Matrix, matrixIn, multiply, outline } from './matrix'
import { childrenOf, isBelowEdge, isInvisible, parentOf, propsOf, screen } from './screen'
import type { Frame, Props, View } from './types'

const NOWHERE = { x: 0, y: 0, width: 0, height: 0 }
let frames: Map<number, Frame> | undefined

/** To be called when something has changed that views are laid out by. */
export function forgetLayout() {
  frames = undefined
}

/** In its parent, or in the window when it is a layer of its own. */
export function frameOf({ tag }: View) {
  frames ??= layOut(screen.roots)
  return frames.get(tag) ?? NOWHERE
}

/** From a view's own points to the window's. `outer` does so for its parent. */
export function matrixOf(view: View, outer?: Matrix): Matrix {
  const parent = parentOf(view)
  const { x, y, ...size } = frameOf(view)
  const scrolled = (parent && screen.scrolled.get(parent.tag)) ?? { x: 0, y: 0 }
  const frame = { x: x - scrolled.x, y: y - scrolled.y, ...size }
  const own = matrixIn(frame, propsOf(view).transform)
  return parent && !layerOf(view) ? multiply(outer ?? matrixOf(parent), own) : own
}

/** What it takes of the window. */
export const rectOf = (view: View) => outline(matrixOf(view), frameOf(view))

/** A view as the eye has it. */
interface Seen {
  tag: number
  kind: string
  props: Props
  /** In the window. */
  frame: Frame
  children: Seen[]
}

export function see(view: View, outer?: Matrix): Seen[] {
  if (isInvisible(view) || isBelowEdge(view)) return []
  const { tag, kind } = view
  const matrix = matrixOf(view, outer)
  const children = childrenOf(view).flatMap((child) => see(child, matrix))
  return [{ tag, kind, props: propsOf(view), frame: outline(matrix, frameOf(view)), children }]
}
