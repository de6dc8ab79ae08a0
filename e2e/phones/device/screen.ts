import { isAndroid } from './link'
import type { Frame, Props, View } from './types'
import { WINDOW } from './window'

/** What the app has drawn. */
export const screen = {
  roots: [] as View[],
  /** The views that show, by their tags. The next three are by the views' tags, too. */
  mounted: new Map<number, { view: View; parent?: View }>(),
  /** What animations have set. */
  animated: new Map<number, Props>(),
  /** How far what is in a scroll view has gone. */
  scrolled: new Map<number, Pick<Frame, 'x' | 'y'>>(),
  /** Which of its pages a pager has been turned to. */
  pages: new Map<number, number>(),
  /** The times of the drawings since the user last did something. */
  drawings: [] as number[],
}

export const propsOf = ({ tag, props }: View): Props => ({ ...props, ...screen.animated.get(tag) })
export const parentOf = ({ tag }: View) => screen.mounted.get(tag)?.parent

/** Of a stack only the top screen shows, of a pager one page. */
export function childrenOf({ tag, kind, props, children }: View) {
  if (kind === 'RNSScreenStack') return children.slice(-1)
  if (kind !== 'RNCViewPager') return children
  const page = screen.pages.get(tag) ?? props.initialPage ?? 0
  return children.slice(page, page + 1)
}

/** Whether it has been taken off the screen, with all that is in it. */
function isGone(view: View) {
  const { display, activityState } = propsOf(view)
  return display === 'none' || activityState === 0
}
export const isInvisible = (view: View) => isGone(view) || propsOf(view).opacity === 0

/** Whether it is on screen, be it covered or out of the window. */
export function isShown(view: View): boolean {
  const parent = parentOf(view)
  if (!parent) return screen.mounted.has(view.tag)
  const isPresent = childrenOf(parent).some(({ tag }) => tag === view.tag)
  return isPresent && !isGone(view) && isShown(parent)
}

/** iPhones pass touches on through what nobody can see; Android doesn't. */
export const isTouchable = (view: View) =>
  propsOf(view).pointerEvents !== 'none' && !(isAndroid ? isGone(view) : isInvisible(view))

/** Where a closed sheet waits. */
export const isBelowEdge = (view: View) =>
  !!propsOf(view).transform?.some?.(
    ({ translateY = 0 }: { translateY?: number }) => translateY >= WINDOW.height
  )
