import { Component, type PropsWithChildren, type ReactNode } from 'react'
import { ensureError } from 'src/utils/ensureError'
import { errorReporter } from 'src/utils/errorReporter'

interface Props {
  /** Draws what stands in the place of the failed children: without it, nothing. */
  fallback?: (error: Error) => ReactNode
  onError?: (error: Error) => void
}

/** What fails behind it while it is drawn fails alone. */
export default class Wall extends Component<PropsWithChildren<Props>, { error: Error | null }> {
  state: { error: Error | null } = { error: null }

  static getDerivedStateFromError = (thrown: unknown) => ({ error: ensureError(thrown) })

  /** Draws the children anew if they have failed. */
  retry() {
    if (this.state.error) this.setState({ error: null })
  }

  componentDidCatch(thrown: unknown) {
    errorReporter.captureException(thrown)
    this.props.onError?.(ensureError(thrown))
  }

  render() {
    const { error } = this.state
    return error ? this.props.fallback?.(error) : this.props.children
  }
}
