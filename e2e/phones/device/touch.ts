// What a finger meets at a place, and how it gets to the view that it looks for.
import { nextFrame } from './eventLoop'
import { keyboardTop } from './keyboard'
import { layerOf } from './layout'
import { type Matrix, outline } from './matrix'
import { namesOf } from './names'
import { frameOf, matrixOf, rectOf } from './place'
import { childrenOf, isTouchable, parentOf, propsOf, screen } from './screen'
import { canScroll, drag, scrolledOf } from './scroll'
import type { Frame, View } from './types'
import { WINDOW } from './window'

type Point = Pick<Frame, 'x' | 'y'>

function isInside({ x, y }: Point, frame: Frame, hitSlop: unknown) {
  const slop = { left: 0, top: 0, right: 0, bottom: 0, ...(hitSlop as object) }
  return (
    x >= frame.x - slop.left &&
    y >= frame.y - slop.top &&
    x < frame.x + frame.width + slop.right &&
    y < frame.y + frame.height + slop.bottom
  )
}

/** A view that the finger meets there, with those around it, innermost first. */
function meet(view: View, point: Point, outer?: Matrix): View[] {
  if (!isTouchable(view)) return []
  const { pointerEvents, overflow, hitSlop } = propsOf(view)
  const matrix = matrixOf(view, outer)
  const isHit = isInside(point, outline(matrix, frameOf(view)), hitSlop)
  if (!isHit && (overflow === 'hidden' || overflow === 'scroll')) return []
  if (pointerEvents !== 'box-only' && view.kind !== 'RCTText') {
    const heightOf = (child: View) => Number(propsOf(child).zIndex ?? 0)
    const children = childrenOf(view).filter((child) => !layerOf(child))
    const topFirst = children.sort((one, other) => heightOf(one) - heightOf(other)).reverse()
    for (const child of topFirst) {
      const met = meet(child, point, matrix)
      if (met.length > 0) return [...met, view]
    }
  }
  return isHit && pointerEvents !== 'box-none' && !PASSING.test(view.kind) ? [view] : []
}
/** Views that only hold others, and take no touch themselves. */
const PASSING = /^RNS(ScreenStackHeader\w+|FullWindowOverlay)$/

/** All that lies over the app's own window, topmost last. */
const layersIn = (view: View): View[] =>
  isTouchable(view) ? [...(layerOf(view) ? [view] : []), ...childrenOf(view).flatMap(layersIn)] : []

/** The views that a finger meets there, innermost first; none under the keyboard. */
export function touchedAt(point: Point) {
  if (point.y >= keyboardTop()) return []
  const layers = screen.roots.flatMap(layersIn)
  const isTop = ({ kind }: View) => kind === 'RNSFullWindowOverlay'
  const topLast = [
    ...screen.roots,
    ...layers.filter((layer) => !isTop(layer)),
    ...layers.filter(isTop),
  ]
  for (const layer of topLast.reverse()) {
    const met = meet(layer, point)
    if (met.length > 0) return met
  }
  return []
}

/** The one that answers a touch of this view. */
function answering(view?: View): View | undefined {
  const isReady = view?.props.onStartShouldSetResponder || view?.props.onClick
  return !view || isReady ? view : answering(parentOf(view))
}

export const middleOf = ({ x, y, width, height }: Frame) => ({
  x: x + width / 2,
  y: y + height / 2,
})

/** Tenths of a scroll view's height, the middle first. */
const HEIGHTS = [5, 4, 6, 3, 7, 2, 8, 1, 9]

/** Where a finger meets the scroll view: in the middle of what shows, unless something else lies over that. */
export function freePlaceIn(scroller: View) {
  const { x, y, width, height } = rectOf(scroller)
  const shown = Math.min(y + height, keyboardTop()) - y
  const places = HEIGHTS.map((tenths) => ({ x: x + width / 2, y: y + (shown * tenths) / 10 }))
  return places.find((place) => touchedAt(place).some(({ tag }) => tag === scroller.tag))
}

/** Scrolls it to where a finger meets it. Tells whether that moved anything. */
function bringIntoSight(view: View) {
  const isMoved = (scroller: View) => {
    const to = freePlaceIn(scroller) ?? middleOf(rectOf(scroller))
    const at = middleOf(rectOf(view))
    const { x, y } = scrolledOf(scroller)
    return drag(scroller, x + at.x - to.x, y + at.y - to.y)
  }
  let hasMoved = false
  for (let outer = parentOf(view); outer; outer = parentOf(outer)) {
    if (canScroll(outer) && isMoved(outer)) hasMoved = true
  }
  return hasMoved
}

/** A text within a text has no place of its own. */
const placed = (view: View): View =>
  view.kind === 'RCTVirtualText' ? placed(parentOf(view)!) : view

/** The point where a finger would touch it as it lies, and what the finger meets there. */
function lookAt(target: View) {
  const view = placed(target)
  const point = middleOf(rectOf(view))
  const isInWindow =
    point.x >= 0 && point.y >= 0 && point.x < WINDOW.width && point.y < WINDOW.height
  const met = touchedAt(point)
  const answers = answering(view)?.tag
  const isMet =
    isInWindow &&
    (met.some(({ tag }) => tag === view.tag) || (!!answers && answering(met[0])?.tag === answers))
  return { point, isInWindow, met, isMet }
}

/** Whether it can be touched without scrolling. */
export const isInSight = (view: View) => lookAt(view).isMet

/**
 * Looks for a view as a person does, who waits until it lies still and scrolls to it. Gives the point where
 * a finger meets it and what it meets there, or tells what is in the way.
 */
export async function reach(target: View): Promise<string | { point: Point; met: View[] }> {
  const view = placed(target)
  const { x, y, width, height } = rectOf(view)
  await new Promise((resolve) => nextFrame(() => nextFrame(resolve)))
  const now = rectOf(view)
  if (Math.abs(now.x - x) + Math.abs(now.y - y) > 1) return 'it moves'
  if (width < 1 || height < 1) return 'it has no size'
  const { point, isInWindow, met, isMet } = lookAt(target)
  if (isMet) return { point, met: view === target ? met : [target, ...met] }
  if (bringIntoSight(view)) return 'it was out of sight'
  if (!isInWindow) return `it lies outside the window, at ${point.x}, ${point.y}`
  if (point.y >= keyboardTop()) return 'the keyboard lies over it'
  const names = [...met.flatMap(namesOf), ...met.map(({ kind }) => kind)]
  return names[0] ? `${names[0]} lies over it` : 'nothing there can be touched'
}
