import { StyleSheet, type TextProps } from 'react-native'

export const LARGEST = 2
/** In points: large texts need less help, and their long words would not fit on a line any more. */
const LARGEST_GROWTH = 16

/**
 * How many times its designed size a text may get at most. One without a size of its own follows the
 * text around it.
 */
export function largestTextScale(style: TextProps['style']): number | undefined {
  const { fontSize } = StyleSheet.flatten(style) ?? {}
  return fontSize && Math.min(LARGEST, 1 + LARGEST_GROWTH / fontSize)
}
