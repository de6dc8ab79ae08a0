import type { DimensionValue, TextInputProps, TextProps } from 'react-native'
import { LARGEST, largestTextScale } from 'src/platform/largestTextScale'

// An import of it all would be a copy, in which the two texts below would be exchanged for nobody.
const ReactNative = require('react-native') as typeof import('react-native')
const { Text, TextInput } = ReactNative

/**
 * A width or height for text of the usual size, grown as the user's text size makes the text grow: at most
 * `largest` times.
 */
export const textLength = (points: number, largest = LARGEST): DimensionValue =>
  points * Math.min(ReactNative.PixelRatio.getFontScale(), largest)

const CappedText = (props: TextProps) => (
  <Text maxFontSizeMultiplier={largestTextScale(props.style)} {...props} {...closeLines(props)} />
)

/** Android caps the letters alone: without this, large texts would have wide gaps between their lines. */
function closeLines({ style, allowFontScaling, maxFontSizeMultiplier }: TextProps) {
  if (ReactNative.Platform.OS !== 'android' || allowFontScaling === false) return
  const { lineHeight } = ReactNative.StyleSheet.flatten(style) ?? {}
  const largest = maxFontSizeMultiplier ?? largestTextScale(style)
  const scale = ReactNative.PixelRatio.getFontScale()
  if (!lineHeight || !largest || scale <= largest) return
  return { style: [style, { lineHeight: (lineHeight * largest) / scale }] }
}

const CappedTextInput = Object.assign(
  (props: TextInputProps) => (
    // @ts-expect-error Android reads it too, though only texts declare it.
    <TextInput maxFontSizeMultiplier={LARGEST} adjustsFontSizeToFit {...props} />
  ),
  { State: TextInput.State }
)

/**
 * The system's font size enlarges texts, but never beyond twice their designed size. React no longer
 * knows defaults of function components, so these two stand in for the toolkit's own.
 */
export function capTextScaling(): void {
  Object.defineProperties(ReactNative, {
    Text: { configurable: true, get: () => CappedText },
    TextInput: { configurable: true, get: () => CappedTextInput },
  })
}
