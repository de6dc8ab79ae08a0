import { useEffect, useRef } from 'react'
import { Platform, type View } from 'react-native'

/**
 * For what opens over a screen in a browser: the Tab key goes on from the view that gets the returned ref
 * (an empty view, since a browser may frame it), and afterwards from where it was before.
 */
export function useFocusInside(isOpen: boolean) {
  const start = useRef<View>(null)
  useEffect(() => {
    const inside = start.current as unknown as HTMLElement | null
    if (Platform.OS !== 'web' || !isOpen || !inside) return
    const before = document.activeElement as HTMLElement | null
    // What opens takes a few frames to show, and browsers focus nothing hidden. It is still on its way:
    // scrolling would misplace it.
    let frame = 0
    const moveInside = () => {
      inside.focus({ preventScroll: true })
      if (document.activeElement !== inside) frame = requestAnimationFrame(moveInside)
    }
    frame = requestAnimationFrame(moveInside)
    return () => {
      cancelAnimationFrame(frame)
      if (inside.parentElement?.contains(document.activeElement)) {
        before?.focus({ preventScroll: true })
      }
    }
  }, [isOpen])
  return start
}
