import { type BottomSheetModal, useBottomSheetModalInternal } from '@gorhom/bottom-sheet'
import { usePortal } from '@gorhom/portal'
import { useId, useRef } from 'react'
import { useOnMount } from 'src/utils/useOnMount'

const SLIDES_AWAY_WITHIN_MS = 1000

/** The `ref` and `name` of a sheet that is in its host for as long as the caller is mounted. */
export function usePresentedSheet() {
  const sheet = useRef<BottomSheetModal>(null)
  const name = useId()
  const { removePortal } = usePortal(useBottomSheetModalInternal().hostName)
  useOnMount(() => {
    const modal = sheet.current
    modal?.present()
    return () => {
      // The library would keep a sheet that hasn't begun to rise, and with it the whole screen.
      modal?.dismiss()
      // When the slide is cut off, the library waits for its end, and the sheet would cover the tabs for good.
      setTimeout(() => removePortal(name), SLIDES_AWAY_WITHIN_MS)
    }
  })
  return [sheet, name] as const
}
