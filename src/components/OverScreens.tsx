import { useBottomSheetModalInternal } from '@gorhom/bottom-sheet'
import { Portal } from '@gorhom/portal'
import type { PropsWithChildren } from 'react'

/** Draws what belongs to a screen over the navigators' headers and tabs too, in the place of the sheets. */
export default function OverScreens({ children }: PropsWithChildren) {
  const host = useBottomSheetModalInternal(true)
  return host ? <Portal hostName={host.hostName}>{children}</Portal> : children
}
