import { type PropsWithChildren, type ReactElement, useEffect, useRef } from 'react'
import ErrorBoundary from 'src/app/ErrorBoundary'
import type Wall from 'src/components/Wall'
import { keepFocus } from 'src/platform/keepFocus'

interface Navigation {
  canGoBack: () => boolean
  goBack: () => void
  addListener: (event: 'blur' | 'focus', listener: () => void) => () => void
}

function ScreenWall({ navigation, children }: PropsWithChildren<{ navigation: Navigation }>) {
  const wall = useRef<Wall>(null)
  // A tab stays when one leaves it, and may be in order by the next visit.
  useEffect(() => navigation.addListener('blur', () => wall.current?.retry()), [navigation])
  useEffect(() => keepFocus(navigation), [navigation])
  return (
    <ErrorBoundary ref={wall} onClose={navigation.canGoBack() ? navigation.goBack : undefined}>
      {children}
    </ErrorBoundary>
  )
}

/** The layout of each screen: one that fails while it is drawn fails alone, and can be left. Sheets have their own. */
export const aroundScreen = (props: { navigation: Navigation; children: ReactElement }) => (
  <ScreenWall {...props} />
)
