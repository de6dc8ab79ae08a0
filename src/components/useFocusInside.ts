import { useEffect, useRef } from 'react'
import { Platform, type View } from 'react-native'

/**
 * For what opens over a screen in a browser: the Tab key goes on from the view that gets the returned ref
 * (an empty one, for it may be framed), and afterwards from where it was before.
 */
export function useFocusInside(isOpen: boolean) {
  const start = useRef<View>(null)
  useEffect(() => {
    const inside = start.current as unknown as HTMLElement | null
    if (Platform.OS !== 'web' || !isOpen || !inside) return
    const before = document.activeElement as HTMLElement | null
    // What opens shows from the next frame on, and is still on its way: scrolling would misplace it.
    const frame = requestAnimationFrame(() => inside.focus({ preventScroll: true }))
    return () => {
      cancelAnimationFrame(frame)
      if (inside.parentElement?.contains(document.activeElement)) {
        before?.focus({ preventScroll: true })
      }
    }
  }, [isOpen])
  return start
}
