import * as ReactNative from 'react-native'

const LARGEST = 2

/** A width for text of the usual size, grown as the user's text size makes the text grow. */
export const textWidth = (points: number): ReactNative.DimensionValue =>
  points * Math.min(ReactNative.PixelRatio.getFontScale(), LARGEST)

/**
 * The system's font size enlarges texts, but never beyond twice their designed size. React no longer
 * knows defaults of function components, so the toolkit's two text elements are wrapped.
 */
export function capTextScaling(): void {
  const { Text, TextInput } = ReactNative
  const CappedText = (props: ReactNative.TextProps) => (
    <Text maxFontSizeMultiplier={LARGEST} {...props} />
  )
  const CappedTextInput = Object.assign(
    (props: ReactNative.TextInputProps) => (
      // @ts-expect-error Android reads it too, though only texts declare it.
      <TextInput maxFontSizeMultiplier={LARGEST} adjustsFontSizeToFit {...props} />
    ),
    { State: TextInput.State }
  )
  Object.defineProperties(ReactNative, {
    Text: { configurable: true, get: () => CappedText },
    TextInput: { configurable: true, get: () => CappedTextInput },
  })
}
