import { useWindowDimensions } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

/** In points: room for an icon and its label in a low browser window. */
const LOWEST_BAR = 56
/** In points: how much of a tab must stand above the phone's own bar, which takes up to 48. */
const LOWEST_TAB = 50

/** The height of the bottom tabs, the room for the phone's own bar included. */
export function useTabBarHeight(): number {
  const { height } = useWindowDimensions()
  const { bottom } = useSafeAreaInsets()
  return Math.max(0.1 * height, LOWEST_BAR, bottom + LOWEST_TAB)
}
