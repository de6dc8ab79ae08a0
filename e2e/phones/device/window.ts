import { isAndroid, setup } from './link'
import type { Insets } from './types'

const { width = 390, height = 844, fontScale = 1 } = setup.window ?? {}

export const WINDOW = { width, height, scale: 3, fontScale }

/** What the phone's own bars and its notch take of each edge. iPhones this low have a button and no notch. */
function findInsets(): Insets {
  const sides = { left: 0, right: 0 }
  if (isAndroid) return { top: 24, bottom: 48, ...sides }
  return height < 700 ? { top: 20, bottom: 0, ...sides } : { top: 47, bottom: 34, ...sides }
}
export const INSETS = findInsets()
