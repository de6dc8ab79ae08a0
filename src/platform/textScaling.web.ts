import { StyleSheet, type TextProps, type TextStyle } from 'react-native'
import { LARGEST, largestTextScale } from 'src/platform/largestTextScale'

// Sizes of texts are in rem (see metro.config.js), so they follow the size that the user set in the browser,
// which public/index.html heeds up to twice the usual 16 pixels.

export const textScale: typeof import('./textScaling').textScale = () =>
  Number.parseFloat(getComputedStyle(document.documentElement).fontSize) / 16 || 1

const atMost = (points: number, largest: number) => `min(${points / 16}rem, ${points * largest}px)`

export const textLength: typeof import('./textScaling').textLength = (points, largest = LARGEST) =>
  atMost(points, largest) as ReturnType<typeof import('./textScaling').textLength>

/** The toolkit's own texts don't know `allowFontScaling` and `maxFontSizeMultiplier` in the browser. */
export const limitText: typeof import('./textScaling').limitText = (props) => {
  const { allowFontScaling = true, maxFontSizeMultiplier, style } = props
  if (!allowFontScaling) {
    return { ...props, style: sized(style, (points) => `${points}px`) }
  }
  const largest = maxFontSizeMultiplier ?? largestTextScale(style) ?? LARGEST
  if (largest >= LARGEST) return props // the page's own size has that limit
  return { ...props, style: sized(style, (points) => atMost(points, largest)) }
}

export const limitInput = limitText

function sized(style: TextProps['style'], size: (points: number) => string): TextStyle {
  const { fontSize, lineHeight, ...rest } = StyleSheet.flatten(style) ?? {}
  return {
    ...rest,
    ...(typeof fontSize === 'number' && { fontSize: size(fontSize) }),
    ...(typeof lineHeight === 'number' && { lineHeight: size(lineHeight) }),
  } as TextStyle
}
