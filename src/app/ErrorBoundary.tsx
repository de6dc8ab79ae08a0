import { Component, type PropsWithChildren } from 'react'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import ErrorScreen from 'src/app/ErrorScreen'
import { getErrorMessage } from 'src/app/getErrorMessage'
import { errorReporter } from 'src/utils/errorReporter'

/** Shows the error screen in place of everything below it once something there fails to draw. */
export default class ErrorBoundary extends Component<
  PropsWithChildren,
  { childError: Error | null }
> {
  state: { childError: Error | null } = { childError: null }

  componentDidCatch(childError: Error) {
    this.setState({ childError })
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
