// The room that the phone's own bars need at the window's edges.
import type { Props } from './types'
import { INSETS } from './window'

/** In points: what the app adds to that room, from its scale of spacings. */
const ADDED = [0, 4, 8, 12, 16, 24, 32]

const names = {
  top: ['paddingTop', 'paddingVertical', 'padding', 'marginTop', 'marginVertical', 'margin'],
  bottom: [
    'paddingBottom',
    'paddingVertical',
    'padding',
    'marginBottom',
    'marginVertical',
    'margin',
  ],
}

/** Whether a view makes room for the bar. One as high as a length of the app's own, a multiple of 4, can't be told. */
export function isRoomForBar(
  edge: 'top' | 'bottom',
  { kind, props }: { kind: string; props: Props },
  isOnCard = false
) {
  if (INSETS[edge] === 0) return false
  if (kind === 'RNCSafeAreaView' && !isOnCard) return (props.edges?.[edge] ?? 'additive') !== 'off'
  if (INSETS[edge] % 4 === 0) return false
  return names[edge].some((name) => ADDED.includes(props[name] - INSETS[edge]))
}
