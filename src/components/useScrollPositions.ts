import { type RefObject, useLayoutEffect, useRef } from 'react'
import type { FlatList } from 'react-native'
import type { SharedValue } from 'react-native-reanimated'

/** For a list that shows one tab at a time: each tab is found where it was left. */
export function useScrollPositions<Item>(
  list: RefObject<FlatList<Item> | null>,
  activeTab: string | number,
  /** How far the list has scrolled, in points. */
  scrollPosition: SharedValue<number>
) {
  const left = useRef(new Map<string | number, number>())
  useLayoutEffect(() => {
    const positions = left.current
    list.current?.scrollToOffset({ offset: positions.get(activeTab) ?? 0, animated: false })
    return () => void positions.set(activeTab, scrollPosition.get())
  }, [list, activeTab, scrollPosition])
}
