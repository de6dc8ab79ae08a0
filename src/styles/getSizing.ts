import { PixelRatio } from 'react-native'

/** The size of an icon that follows the device's font scale, at most `max` points. */
export function getSizing(max = 38, base = 16): number {
  return Math.min(base * PixelRatio.getFontScale(), max)
}
