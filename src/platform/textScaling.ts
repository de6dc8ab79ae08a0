import {
  type DimensionValue,
  PixelRatio,
  Platform,
  StyleSheet,
  type TextInputProps,
  type TextProps,
} from 'react-native'
import { LARGEST, largestTextScale } from 'src/platform/largestTextScale'

/** How many times its designed size a text is that has no limit of its own. */
export const textScale = () => Math.min(PixelRatio.getFontScale(), LARGEST)

/**
 * A width or height for text of the usual size, grown as the user's text size makes the text grow: at most
 * `largest` times.
 */
export const textLength = (points: number, largest = LARGEST): DimensionValue =>
  points * Math.min(PixelRatio.getFontScale(), largest)

/** The properties of a text, with a limit on how far the system's text size enlarges it. */
export const limitText = <Props extends TextProps>(props: Props): Props => ({
  maxFontSizeMultiplier: largestTextScale(props.style),
  ...props,
  ...closeLines(props),
})

/** Android caps the letters alone: without this, large texts would have wide gaps between their lines. */
function closeLines({ style, allowFontScaling, maxFontSizeMultiplier }: TextProps) {
  if (Platform.OS !== 'android' || allowFontScaling === false) return
  const { lineHeight } = StyleSheet.flatten(style) ?? {}
  const largest = maxFontSizeMultiplier ?? largestTextScale(style)
  const scale = PixelRatio.getFontScale()
  if (!lineHeight || !largest || scale <= largest) return
  return { style: [style, { lineHeight: (lineHeight * largest) / scale }] }
}

/** The same for a text field. */
export const limitInput = <Props extends TextInputProps>(props: Props): Props => ({
  maxFontSizeMultiplier: LARGEST,
  adjustsFontSizeToFit: true, // Android reads it too, though only texts declare it
  ...props,
})
