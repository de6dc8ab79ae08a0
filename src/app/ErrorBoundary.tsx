import { Component, type PropsWithChildren } from 'react'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import { noteFailure } from 'src/app/failedStarts'
import { getErrorMessage } from 'src/app/getErrorMessage'
import { onDemand } from 'src/components/onDemand'
import { splashScreen } from 'src/platform/splashScreen'
import { ensureError } from 'src/utils/ensureError'
import { errorReporter } from 'src/utils/errorReporter'

const ErrorScreen = onDemand(
  (): typeof import('src/app/ErrorScreen').default => require('src/app/ErrorScreen').default
)

/** Shows the error screen in place of everything below it once something there fails to draw. */
export default class ErrorBoundary extends Component<
  PropsWithChildren,
  { childError: Error | null }
> {
  state: { childError: Error | null } = { childError: null }

  static getDerivedStateFromError(thrown: unknown) {
    void noteFailure() // not below: nothing comes there when the error screen fails, too
    return { childError: ensureError(thrown) }
  }

  componentDidCatch(thrown: unknown) {
    const childError = ensureError(thrown)
    splashScreen.hide() // when the first screen fails, it would stay over the restart button for good
    AppAnalytics.track(AppEvents.error_displayed, { error: childError.message })
    errorReporter.captureException(childError)
  }

  render() {
    const { childError } = this.state
    return childError ? (
      <ErrorScreen errorMessage={getErrorMessage(childError)} />
    ) : (
      this.props.children
    )
  }
}
