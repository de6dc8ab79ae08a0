import { Platform, useWindowDimensions } from 'react-native'
import { useKeyboardHeight } from 'src/components/useKeyboardHeight'
import { textScale } from 'src/platform/textScaling'

/** In points, for texts of the usual size. */
const LOW_WINDOW = 700

/**
 * Whether a search leaves no room for anything but its field and its results, since the keyboard would cover
 * them. That lasts while there is a text, so that nothing jumps when the keyboard goes. Browsers make room by
 * themselves.
 */
export function useTightSearch(text: string) {
  const { height } = useWindowDimensions()
  const isTyping = useKeyboardHeight() > 0
  const isLow = Platform.OS !== 'web' && height / textScale() < LOW_WINDOW
  return isLow && (isTyping || !!text)
}
