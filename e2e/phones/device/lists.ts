// Long lists, which draw their rows only as a finger brings them near.
import { rectOf } from './place'
import { canScroll, drag, scrolledOf } from './scroll'
import { freePlaceIn } from './touch'
import type { View } from './types'

/** React Native's own list. */
interface List {
  props: { data: unknown; getItemCount(data: unknown): number }
  /** The first and the last row that it has drawn: those in sight and some around them. */
  state: { cellsAroundViewport: { first: number; last: number } }
}

/** React's own record of a component. */
interface Fiber {
  return: Fiber | null
  stateNode: Partial<List> | null
}

function listAround(view: View) {
  for (let fiber = view.handle as Fiber | null; fiber; fiber = fiber.return) {
    if (fiber.stateNode?.state?.cellsAroundViewport) return fiber.stateNode as List
  }
}

/** The lists that are being gone through upwards. */
const upwards = new WeakSet<List>()

/**
 * Scrolls the topmost list that hasn't drawn all of its rows by what it shows: to its end, then to its start
 * and so on. `views` are those on screen, outermost first.
 */
export function leafThrough(views: View[]) {
  const lists = new Map<List, View>()
  for (const view of views.filter(canScroll)) {
    const list = listAround(view)
    // The first is the list's own; its rows may have others.
    if (list && !lists.has(list)) lists.set(list, view)
  }
  for (const [list, view] of [...lists].reverse()) {
    const { first, last } = list.state.cellsAroundViewport
    const isAtStart = first === 0
    const isAtEnd = last >= list.props.getItemCount(list.props.data) - 1
    if ((isAtStart && isAtEnd) || !freePlaceIn(view)) continue
    if (isAtStart) upwards.delete(list)
    if (isAtEnd) upwards.add(list)
    const { x, y } = scrolledOf(view)
    const { height } = rectOf(view)
    if (drag(view, x, upwards.has(list) ? y - height : y + height)) return
  }
}
