/*
 * Starts error reporting in a browser and returns the calls that the app makes on it. Events and
 * breadcrumbs pass through `privacy` on their way, and what can't be sent for want of a connection
 * is stored for later. The client's own traces of page loads and navigation are off, so a screen
 * change is traced only once a navigation container has been registered.
 */
import {
  addBreadcrumb,
  browserTracingIntegration,
  captureException,
  captureMessage,
  init,
  makeBrowserOfflineTransport,
  makeFetchTransport,
  setUser,
  startBrowserTracingNavigationSpan,
  startInactiveSpan,
} from '@sentry/browser'
import { appInfo } from 'src/platform/appInfo'
import { privacy } from 'src/platform/errorReportingOptions'

export const startSdk: typeof import('./errorReportingSdk').startSdk = ({
  dsn,
  environment,
  tracesSampleRate,
}) => {
  const client = init({
    dsn,
    environment,
    release: `${appInfo.bundleId}@${appInfo.version}`,
    tracesSampleRate,
    // A browser refuses requests to other hosts with headers that they don't expect.
    tracePropagationTargets: [],
    transport: makeBrowserOfflineTransport(makeFetchTransport),
    integrations: [
      browserTracingIntegration({ instrumentNavigation: false, instrumentPageLoad: false }),
    ],
    ...privacy,
  })
  return {
    captureException,
    captureMessage,
    setUser,
    addBreadcrumb,
    startInactiveSpan,
    registerNavigationContainer(container) {
      // The screen that is open at registration starts no trace, and neither does a state change
      // that keeps the route's name, such as new parameters: Home, Home, Send starts one trace.
      let shown = container.getCurrentRoute()?.name
      container.addListener('state', () => {
        const name = container.getCurrentRoute()?.name
        if (client && name && name !== shown) {
          shown = name
          startBrowserTracingNavigationSpan(client, { name, op: 'navigation' })
        }
      })
    },
  }
}
