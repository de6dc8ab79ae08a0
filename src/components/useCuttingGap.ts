import { useState } from 'react'
import type { LayoutChangeEvent } from 'react-native'

/** In points, of the item that the edge cuts: so much of it is seen at least, and so much hidden. */
const SEEN = 20
const HIDDEN = 16

/**
 * The gap nearest to the wanted one with which the room's edge cuts an item, unless all fit: a row that ends
 * between two items looks as if there were no more.
 */
export function cuttingGap(widths: number[], room: number, wanted: number): number {
  const tellsOfMore = (gap: number) => {
    let left = 0
    for (const width of widths) {
      const right = left + width
      if (right > room) return room - left >= SEEN && right - room >= HIDDEN
      left = right + gap
    }
    return true
  }
  for (let change = 0; change < wanted; change++) {
    const gap = [wanted - change, wanted + change].find(tellsOfMore)
    if (gap !== undefined) return gap
  }
  return wanted
}

/** The same for a row that scrolls sideways and tells the size of itself and of its items. */
export function useCuttingGap(wanted: number, paddingLeft: number) {
  const [room, setRoom] = useState(Number.POSITIVE_INFINITY)
  const [widths, setWidths] = useState<number[]>([])
  return {
    gap: cuttingGap(widths, room, wanted),
    measureRow: ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
      setRoom(layout.width - paddingLeft),
    measureItem:
      (index: number) =>
      ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
        setWidths((before) => Object.assign([...before], { [index]: layout.width })),
  }
}
