import { isAndroid, setup } from './link'
import type { Insets } from './types'

const { width = 390, height = 844, fontScale = 1 } = setup.window ?? {}

export const WINDOW = { width, height, scale: 3, fontScale }

/**
 * What the phone's own bars and its notch take of each edge. iPhones this low have a button and no notch.
 * Android's bars differ from phone to phone: with odd ones the room for them is known from the app's own lengths.
 */
function findInsets(): Insets {
  const sides = { left: 0, right: 0 }
  if (isAndroid) return { top: 29, bottom: 47, ...sides }
  return height < 700 ? { top: 20, bottom: 0, ...sides } : { top: 47, bottom: 34, ...sides }
}
export const INSETS = findInsets()
