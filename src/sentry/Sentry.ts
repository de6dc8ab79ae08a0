import { sentryTracesSampleRateSelector } from 'src/app/selectors'
import { APP_BUNDLE_ID, SENTRY_CLIENT_URL, SENTRY_ENABLED } from 'src/config'
import { appInfo } from 'src/platform/appInfo'
import { errorReporting } from 'src/platform/errorReporting'
import type { StartOptions } from 'src/platform/errorReportingOptions'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { currentAccountSelector } from 'src/web3/selectors'
import { call, select, spawn } from 'typed-redux-saga'

const TAG = 'sentry/Sentry'

/** Turns screen changes into traces: the navigator hands its container over when it is ready. */
export const sentryRoutingInstrumentation = {
  registerNavigationContainer: errorReporting.registerNavigationContainer,
}

export function* initializeSentry() {
  if (!SENTRY_ENABLED) {
    Logger.info(TAG, 'Sentry not enabled')
    return
  }
  if (!SENTRY_CLIENT_URL) {
    Logger.info(TAG, 'installSentry', 'Sentry URL not found, skipping installation')
    return
  }
  if (appInfo.bundleId !== APP_BUNDLE_ID) {
    Logger.info(TAG, 'Sentry skipped for this app')
    return
  }
  const tracesSampleRate = yield* select(sentryTracesSampleRateSelector)
  // The browser loads the client after the first screen, so the start must not wait for it.
  yield* spawn(startReporting, {
    dsn: SENTRY_CLIENT_URL,
    environment: appInfo.bundleId,
    tracesSampleRate,
    tracedHosts: networkConfig.sentryTracingUrls
      .filter(Boolean)
      .map((url) => new URL(url).hostname),
  })
}

function* startReporting(options: StartOptions) {
  try {
    yield* call(errorReporting.start, options)
    Logger.info(TAG, 'installSentry', 'Sentry installation complete')
  } catch (error) {
    Logger.error(TAG, 'Sentry could not be started', error)
  }
}

export function* initializeSentryUserContext() {
  const address = yield* select(currentAccountSelector)
  if (address) {
    Logger.debug(
      TAG,
      'initializeSentryUserContext',
      `Setting Sentry user context to account "${address}"`
    )
    errorReporting.setUser({ username: address })
  }
}
