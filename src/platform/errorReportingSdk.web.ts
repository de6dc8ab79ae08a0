import * as Sentry from '@sentry/browser'
import { appInfo } from 'src/platform/appInfo'
import { privacy } from 'src/platform/errorReportingOptions'

export const startSdk: typeof import('./errorReportingSdk').startSdk = ({
  dsn,
  environment,
  tracesSampleRate,
}) => {
  const client = Sentry.init({
    dsn,
    environment,
    release: `${appInfo.bundleId}@${appInfo.version}`,
    tracesSampleRate,
    // A browser refuses requests to other hosts with headers that they don't expect.
    tracePropagationTargets: [],
    transport: Sentry.makeBrowserOfflineTransport(Sentry.makeFetchTransport),
    integrations: [
      Sentry.browserTracingIntegration({ instrumentNavigation: false, instrumentPageLoad: false }),
    ],
    ...privacy,
  })
  return {
    captureException: Sentry.captureException,
    captureMessage: Sentry.captureMessage,
    setUser: Sentry.setUser,
    addBreadcrumb: Sentry.addBreadcrumb,
    startInactiveSpan: Sentry.startInactiveSpan,
    registerNavigationContainer(container) {
      let shown = container.getCurrentRoute()?.name
      container.addListener('state', () => {
        const name = container.getCurrentRoute()?.name
        if (client && name && name !== shown) {
          shown = name
          Sentry.startBrowserTracingNavigationSpan(client, { name, op: 'navigation' })
        }
      })
    },
  }
}
