import * as Sentry from '@sentry/react-native'
import { privacy, type Sdk, type StartOptions } from 'src/platform/errorReportingOptions'

/**
 * `privacy` holds only in JavaScript. The iPhones' native client would note requests as well, and send their whole
 * addresses with a crash. Android's notes none.
 */
const nativePrivacy = { enableNetworkBreadcrumbs: false }

export function startSdk({ dsn, environment, tracesSampleRate, tracedHosts }: StartOptions): Sdk {
  const navigation = Sentry.reactNavigationIntegration()
  Sentry.init({
    dsn,
    environment,
    enableAutoSessionTracking: true,
    tracesSampleRate,
    tracePropagationTargets: tracedHosts,
    integrations: [navigation],
    ...privacy,
    ...nativePrivacy,
  })
  return {
    captureException: Sentry.captureException,
    captureMessage: Sentry.captureMessage,
    setUser: Sentry.setUser,
    addBreadcrumb: Sentry.addBreadcrumb,
    startInactiveSpan: Sentry.startInactiveSpan,
    registerNavigationContainer: navigation.registerNavigationContainer,
  }
}
