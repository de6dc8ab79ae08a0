import { useIsFocused } from '@react-navigation/native'
import { useEffect, useId, useSyncExternalStore } from 'react'

/** Of the screens in sight, by an id. The navigator may show one before it has put away the other. */
const heights = new Map<string, number>()
const listeners = new Set<() => void>()

function setHeight(id: string, height?: number) {
  if (height) heights.set(id, height)
  else heights.delete(id)
  for (const listener of listeners) listener()
}

function subscribe(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** How much the buttons at the bottom of the screen take, in points. What floats over the screens stays above them. */
export const useFooterHeight = () =>
  useSyncExternalStore(subscribe, () => Math.max(0, ...heights.values()))

export function useTellFooterHeight(height: number) {
  const id = useId()
  const isInSight = useIsFocused()
  useEffect(() => {
    if (!isInSight) return
    setHeight(id, height)
    return () => setHeight(id)
  }, [id, isInSight, height])
}
