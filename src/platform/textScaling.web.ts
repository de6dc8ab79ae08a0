import { StyleSheet, Text, TextInput, type TextProps, type TextStyle } from 'react-native'
import { LARGEST, largestTextScale } from 'src/platform/largestTextScale'

/**
 * Sizes of texts are in rem (see metro.config.js), so they follow the size that the user set in the
 * browser; here at most twice the usual 16 pixels.
 */
export const capTextScaling: typeof import('./textScaling').capTextScaling = () => {
  const style = document.createElement('style')
  style.textContent = 'html{font-size:min(100%,32px)}'
  document.head.append(style)
  heedLimits(Text)
  heedLimits(TextInput)
}

const atMost = (points: number, largest: number) => `min(${points / 16}rem, ${points * largest}px)`

export const textLength: typeof import('./textScaling').textLength = (points, largest = LARGEST) =>
  atMost(points, largest) as ReturnType<typeof import('./textScaling').textLength>

type Limits = Pick<TextProps, 'allowFontScaling' | 'maxFontSizeMultiplier' | 'style'>

/** In the browser the toolkit's texts don't know `allowFontScaling` and `maxFontSizeMultiplier`. */
function heedLimits(component: unknown) {
  const element = component as { render: (props: Limits, ref: unknown) => unknown }
  const { render } = element
  element.render = (props, ref) => {
    const { allowFontScaling = true, maxFontSizeMultiplier } = props
    if (!allowFontScaling) {
      return render({ ...props, style: sized(props.style, (points) => `${points}px`) }, ref)
    }
    const largest = maxFontSizeMultiplier ?? largestTextScale(props.style) ?? LARGEST
    if (largest >= LARGEST) return render(props, ref) // as is: the page's own size has that limit
    const inRem = (points: number) => atMost(points, largest)
    return render({ ...props, style: sized(props.style, inRem) }, ref)
  }
}

function sized(style: TextProps['style'], size: (points: number) => string): TextStyle {
  const { fontSize, lineHeight, ...rest } = StyleSheet.flatten(style) ?? {}
  return {
    ...rest,
    ...(typeof fontSize === 'number' && { fontSize: size(fontSize) }),
    ...(typeof lineHeight === 'number' && { lineHeight: size(lineHeight) }),
  } as TextStyle
}
