import * as Sentry from '@sentry/react-native'
import { privacy, type Sdk, type StartOptions } from 'src/platform/errorReportingOptions'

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
