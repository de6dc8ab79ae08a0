import type { Span } from '@sentry/core'
import { Platform } from 'react-native'
import { afterFirstScreen } from 'src/platform/afterFirstScreen'
import type { NavigationContainer, Sdk, StartOptions } from 'src/platform/errorReportingOptions'
import { whenLoaded } from 'src/platform/whenLoaded'
import { setErrorReporter } from 'src/utils/errorReporter'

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
  /**
   * Starts measuring; call what it gives to end that. Workflows run side by side, so no trace is made the
   * active one: it has no child spans to which its end could be trimmed, and ends when it is told to.
   */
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
