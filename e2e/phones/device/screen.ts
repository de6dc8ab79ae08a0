import type { Frame, Props, View } from './types'
import { WINDOW } from './window'

/** What the app has drawn. */
export const screen = {
  roots: [] as View[],
  /** By the views' tags, as are the next ones. */
  mounted: new Map<number, { view: View; parent?: View }>(),
  /** What animations have set. */
  animated: new Map<number, Props>(),
  /** How far what is in a scroll view has gone. */
  scrolled: new Map<number, Pick<Frame, 'x' | 'y'>>(),
  /** When it was drawn since the user last did something. */
  drawings: [] as number[],
}

export const propsOf = ({ tag, props }: View): Props => ({ ...props, ...screen.animated.get(tag) })
export const parentOf = ({ tag }: View) => screen.mounted.get(tag)?.parent

/** Of a stack only the top screen shows. */
export const childrenOf = ({ kind, children }: View) =>
  kind === 'RNSScreenStack' ? children.slice(-1) : children

/** Whether nobody can see it, nor what is in it. */
export function isInvisible(view: View) {
  const { display, opacity, activityState } = propsOf(view)
  return display === 'none' || opacity === 0 || activityState === 0
}

/** Where a closed sheet waits. */
export const isBelowEdge = (view: View) =>
  !!propsOf(view).transform?.some?.(
    ({ translateY = 0 }: { translateY?: number }) => translateY >= WINDOW.height
  )
