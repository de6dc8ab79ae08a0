/** What every report carries besides the error. */
interface ReportContext {
  level?: 'error' | 'warning' | 'info'
  extra?: Record<string, unknown>
}

export interface ErrorReporter {
  captureException: (error: unknown, context?: ReportContext) => void
  captureMessage: (message: string, context?: ReportContext) => void
}

let reporter: ErrorReporter = { captureException: () => {}, captureMessage: () => {} }

/**
 * The error-reporting service as the rest of the app sees it: silent until the service has started.
 * It stands here, without imports, so that the logger can report from the first moment on.
 */
export const errorReporter: ErrorReporter = {
  captureException: (error, context) => reporter.captureException(error, context),
  captureMessage: (message, context) => reporter.captureMessage(message, context),
}

export function setErrorReporter(started: ErrorReporter): void {
  reporter = started
}
