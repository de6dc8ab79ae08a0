import type { PropsWithChildren, Ref } from 'react'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import { noteFailure } from 'src/app/failedStarts'
import { getErrorMessage } from 'src/app/getErrorMessage'
import { onDemand } from 'src/components/onDemand'
import Wall from 'src/components/Wall'
import { splashScreen } from 'src/platform/splashScreen'

const ErrorScreen = onDemand(
  (): typeof import('src/app/ErrorScreen').default => require('src/app/ErrorScreen').default
)

interface Props {
  /** How to leave what is inside. Without it the app can only be started anew. */
  onClose?: () => void
  ref?: Ref<Wall>
}

/** Shows the error screen in place of everything below it once something there fails to draw. */
export default function ErrorBoundary({ onClose, ref, children }: PropsWithChildren<Props>) {
  return (
    <Wall
      ref={ref}
      onError={({ message }) => {
        splashScreen.hide() // when the first screen fails, it would stay over the restart button for good
        AppAnalytics.track(AppEvents.error_displayed, { error: message })
      }}
      fallback={(error) => {
        // Noted here and not in `onError`, which isn't called when the error screen fails, too.
        if (!onClose) void noteFailure()
        return <ErrorScreen errorMessage={getErrorMessage(error)} onClose={onClose} />
      }}
    >
      {children}
    </Wall>
  )
}
