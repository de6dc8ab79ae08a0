import { Platform, useWindowDimensions } from 'react-native'
import { useKeyboardHeight } from 'src/components/useKeyboardHeight'
import { textScale } from 'src/platform/textScaling'

/** In points, for texts of the usual size. */
const LOW_WINDOW = 700

/**
 * Whether the open keyboard leaves a search room for nothing but its field and its results. With the search's
 * text this lasts while there is one: for what would push the results away if it came back with the keyboard's
 * end. Browsers make room by themselves.
 */
export function useTightSearch(text = '') {
  const { height } = useWindowDimensions()
  const isTyping = useKeyboardHeight() > 0
  const isLow = Platform.OS !== 'web' && height / textScale() < LOW_WINDOW
  return isLow && (isTyping || !!text)
}
