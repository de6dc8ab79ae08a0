import { useBottomSheetModalInternal } from '@gorhom/bottom-sheet'
import { Portal } from '@gorhom/portal'
import { NavigationContext, useIsFocused } from '@react-navigation/native'
import { type PropsWithChildren, use } from 'react'

/**
 * Draws what belongs to a screen over the navigators' headers and tabs too, in the place of the sheets, while
 * that screen shows. What belongs to none stays where it is.
 */
export default function OverScreens({ children }: PropsWithChildren) {
  const host = useBottomSheetModalInternal(true)
  const isInScreen = !!use(NavigationContext)
  return host && isInScreen ? (
    <WhileFocused hostName={host.hostName}>{children}</WhileFocused>
  ) : (
    children
  )
}

function WhileFocused({ hostName, children }: PropsWithChildren<{ hostName: string }>) {
  return useIsFocused() && <Portal hostName={hostName}>{children}</Portal>
}
