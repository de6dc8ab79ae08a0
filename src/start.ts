/*
 * Sets the app going in a fixed order: logging, then the handler for uncaught errors, then the
 * root component.
 */
import { noteFailure } from 'src/app/failedStarts'
import { APP_REGISTRY_NAME, SENTRY_ENABLED } from 'src/config'
import { registerApp } from 'src/platform/host'
import { reportingRoot } from 'src/platform/reportingRoot'
import { onUncaughtError } from 'src/platform/uncaughtErrors'
import { errorReporter } from 'src/utils/errorReporter'
import { Logger } from 'src/utils/Logger'

Logger.overrideConsoleLogs()
void Logger.cleanupOldLogs()

onUncaughtError((error, isFatal) => {
  if (SENTRY_ENABLED) {
    errorReporter.captureException(error)
  }
  Logger.error('RootErrorHandler', `Unhandled error. isFatal: ${isFatal}`, error)
  return isFatal ? noteFailure() : undefined
})

registerApp(APP_REGISTRY_NAME, () => {
  // Required here, inside the callback, because an import would be hoisted and load App before the
  // error handler is in place.
  const App = require('src/root/App').default
  return SENTRY_ENABLED ? reportingRoot(App) : App
})
