import type { Breadcrumb, Event, Span, User } from '@sentry/core'
import { Platform } from 'react-native'
import { afterFirstScreen } from 'src/platform/afterFirstScreen'
import { whenLoaded } from 'src/platform/whenLoaded'
import { type ErrorReporter, setErrorReporter } from 'src/utils/errorReporter'
import { redactUrls } from 'src/utils/redactUrl'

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
  startInactiveSpan: (options: {
    name: string
    op: string
    startTime: number
    forceTransaction: boolean
  }) => Span
  registerNavigationContainer: (container: NavigationContainer) => void
}

let sdk: Sdk | undefined
/** What happens before the client has loaded, if it ever does. */
const held: ((sdk: Sdk) => void)[] = []
const HELD_AT_MOST = 50

function tell(call: (sdk: Sdk) => void) {
  if (sdk) {
    call(sdk)
  } else if (held.length < HELD_AT_MOST) {
    held.push(call)
  }
}

/** Errors, traces and the way that led to them, told to the service. Goes nowhere unless it is started. */
export const errorReporting = {
  async start(options: StartOptions): Promise<void> {
    setErrorReporter({
      captureException: (...report) => tell((sdk) => sdk.captureException(...report)),
      captureMessage: (...report) => tell((sdk) => sdk.captureMessage(...report)),
    })
    // On a phone a crash ends the app, and with it what is held: one at every start would never be told.
    if (Platform.OS === 'web') await afterFirstScreen()
    const { startSdk } = await whenLoaded(() => import('src/platform/errorReportingSdk'))
    const started = startSdk(options)
    sdk = started
    for (const call of held.splice(0)) {
      call(started)
    }
  },
  setUser: (user: { username: string }) => tell((sdk) => sdk.setUser(user)),
  addBreadcrumb: (breadcrumb: { category: string; level: 'info'; message: string }) =>
    tell((sdk) => sdk.addBreadcrumb(breadcrumb)),
  registerNavigationContainer: (container: NavigationContainer) =>
    tell((sdk) => sdk.registerNavigationContainer(container)),
  /** Starts measuring; call what it gives to end that. */
  startTrace({ name, op }: { name: string; op: string }): () => void {
    const startTime = Date.now()
    let span: Span | undefined
    tell((sdk) => {
      span = sdk.startInactiveSpan({ name, op, startTime, forceTransaction: true })
    })
    return () => {
      const endTime = Date.now()
      tell(() => span?.end(endTime))
    }
  },
}

/** What the client keeps beside a report is no plain data and isn't sent. */
const withoutSecretLinks = <Report extends Event>({ sdkProcessingMetadata, ...report }: Report) =>
  ({ ...redactUrls(report), sdkProcessingMetadata }) as Report

/** Settings of both clients that keep secrets on the device. */
export const privacy = {
  beforeSend: withoutSecretLinks,
  beforeSendTransaction: withoutSecretLinks,
  /** The clients note the addresses of pages and requests, and what is written to the log. */
  beforeBreadcrumb: (breadcrumb: Breadcrumb): Breadcrumb | null =>
    breadcrumb.category === 'console' ? null : redactUrls(breadcrumb),
}
