import type { Breadcrumb, Event, Span, User } from '@sentry/core'
import { type ErrorReporter, setErrorReporter } from 'src/utils/errorReporter'
import { redactUrl } from 'src/utils/redactUrl'

export interface StartOptions {
  /** The project's address at the service. */
  dsn: string
  environment: string
  /** The share of performance traces that is sent. */
  tracesSampleRate: number
  /** Requests to these hosts tell which trace they belong to. */
  tracedHosts: string[]
}

/** The navigation container's handle, as far as traces of screen changes need it. */
export interface NavigationContainer {
  addListener: (event: 'state', listener: () => void) => unknown
  getCurrentRoute: () => { name: string } | undefined
}

/** What the phones' client and the browsers' client have in common. */
export interface Sdk extends ErrorReporter {
  setUser: (user: User) => void
  addBreadcrumb: (breadcrumb: Breadcrumb) => void
  startInactiveSpan: (options: { name: string; op: string; forceTransaction: boolean }) => Span
  registerNavigationContainer: (container: NavigationContainer) => void
}

let sdk: Sdk | undefined

/** Errors, traces and the way that led to them, told to the service. Silent until it has started. */
export const errorReporting = {
  async start(options: StartOptions): Promise<void> {
    const { startSdk } = await import('src/platform/errorReportingSdk')
    sdk = startSdk(options)
    setErrorReporter(sdk)
  },
  setUser: (user: { username: string }) => sdk?.setUser(user),
  addBreadcrumb: (breadcrumb: { category: string; level: 'info'; message: string }) =>
    sdk?.addBreadcrumb(breadcrumb),
  registerNavigationContainer: (container: NavigationContainer) =>
    sdk?.registerNavigationContainer(container),
  /** Starts measuring; call what it gives to end that. */
  startTrace({ name, op }: { name: string; op: string }): () => void {
    const span = sdk?.startInactiveSpan({ name, op, forceTransaction: true })
    return () => span?.end()
  },
}

const withoutSecrets = <Data extends Record<string, unknown>>(data: Data): Data =>
  Object.fromEntries(
    Object.entries(data).map(([key, value]) => [
      key,
      typeof value === 'string' ? redactUrl(value) : value,
    ])
  ) as Data

/** The page's own address goes with every report. */
const withoutSecretAddress = <Report extends Event>(report: Report): Report =>
  report.request?.url
    ? { ...report, request: { ...report.request, url: redactUrl(report.request.url) } }
    : report

/** Settings of both clients that keep secrets on the device. */
export const privacy = {
  beforeSend: withoutSecretAddress,
  beforeSendTransaction: withoutSecretAddress,
  /** The clients note the addresses of pages and requests, and what is written to the log. */
  beforeBreadcrumb: (breadcrumb: Breadcrumb): Breadcrumb | null =>
    breadcrumb.category === 'console'
      ? null
      : { ...breadcrumb, data: breadcrumb.data && withoutSecrets(breadcrumb.data) },
}
