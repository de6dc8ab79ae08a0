import { DEFAULT_SENTRY_NETWORK_ERRORS, LOGGER_LEVEL } from 'src/config'
import { showNotice } from 'src/platform/notice'
import { ensureError } from 'src/utils/ensureError'
import { errorReporter } from 'src/utils/errorReporter'
import { LoggerLevel } from 'src/utils/LoggerLevel'
import * as logFiles from 'src/utils/logFiles'
import { redactUrl } from 'src/utils/redactUrl'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'

const LOGS_KEPT_FOR = 60 * ONE_DAY_IN_MILLIS
const STACK_CHARACTERS = 100
/**
 * How errors of failed requests read: those of `src/api/request.ts`, then those of phones, Chrome, Safari and
 * Firefox. They aren't in `networkErrors`, which remote values replace.
 */
const REQUEST_ERRORS = [
  'no answer from',
  'fetch failed',
  'failed to fetch',
  'load failed',
  'networkerror when attempting',
]

class LoggerClass {
  private readonly level: LoggerLevel
  private isNetworkConnected = true
  private networkErrors: readonly string[] = DEFAULT_SENTRY_NETWORK_ERRORS

  constructor({ level = LoggerLevel.Debug }: { level?: LoggerLevel } = {}) {
    this.level = level
  }

  debug = (tag: string, ...values: unknown[]) => {
    if (this.level >= LoggerLevel.Debug) console.debug(tag, ...values)
  }

  info = (tag: string, ...values: unknown[]) => {
    if (this.level >= LoggerLevel.Info) console.info(tag, ...values)
  }

  warn = (tag: string, ...values: unknown[]) => {
    if (this.level >= LoggerLevel.Warn) console.warn(tag, ...values)
  }

  /**
   * Writes the error and reports it, unless it is one of the network while the device is offline.
   * `shouldSanitizeError` hides errors that mention secrets; `valueToPurge` is cut out of the text.
   */
  error = (
    tag: string,
    message: string,
    error?: unknown,
    shouldSanitizeError = false,
    valueToPurge?: string
  ) => {
    const thrown = error ? ensureError(error) : undefined
    const loggable =
      thrown && shouldSanitizeError ? this.sanitizeError(thrown, valueToPurge) : thrown
    const errorMsg = this.getErrorMessage(loggable)

    if (this.isNetworkConnected || !this.isNetworkError(message, errorMsg)) {
      const context = {
        level: 'error' as const,
        extra: {
          tag,
          message: String(message),
          errorMsg,
          source: 'Logger.error',
          networkConnected: this.isNetworkConnected,
        },
      }
      if (loggable) {
        errorReporter.captureException(loggable, context)
      } else {
        errorReporter.captureMessage(message, context)
      }
    }
    const line = `${tag} :: ${message} :: ${errorMsg} :: network connected ${this.isNetworkConnected}`
    console.error(redactUrl(line)) // an error of the system may quote the link that it is about
  }

  setIsNetworkConnected = (isConnected: boolean) => {
    this.isNetworkConnected = isConnected
  }

  /** Texts that mark an error as one of the network. */
  setNetworkErrors = (errors: readonly string[]) => {
    this.networkErrors = errors
  }

  showMessage = (message: string) => {
    showNotice(message)
    this.debug('Toast', message)
  }

  showError = (error: unknown) => {
    const message = this.getErrorMessage(error)
    showNotice(message)
    this.error('Toast', message)
  }

  getErrorMessage = (error?: unknown): string => {
    if (!error) return ''
    if (typeof error === 'string') return error
    const { message, name, stack } = error as Partial<Error>
    return (message || name || 'unknown') + (stack ? ` in ${stack.slice(0, STACK_CHARACTERS)}` : '')
  }

  sanitizeError = (error: Error, valueToPurge?: string): Error => {
    const text = this.getErrorMessage(error).toLowerCase()
    if (/password|key|pin/.test(text)) {
      return new Error('Error message hidden for privacy')
    }
    return valueToPurge ? new Error(text.split(valueToPurge.toLowerCase()).join('<purged>')) : error
  }

  getCurrentLogFileName = () => logFiles.fileNameOf(new Date())
  getLogsDir = () => logFiles.folder
  getLogFilePath = () => `${logFiles.folder}/${this.getCurrentLogFileName()}`
  getCombinedLogsFilePath = () => logFiles.legacyFile

  getLogsToAttach = async () => {
    try {
      // Earlier versions knew no limit, and a file that can't be sent would keep back the request.
      const entries = (await logFiles.list()).filter(({ size }) => size <= 2 * logFiles.LARGEST_LOG)
      return entries.map(({ name }) => ({
        path: `${logFiles.folder}/${name}`,
        name,
        type: 'text',
      }))
    } catch (error) {
      this.error('Logger', 'Failed to move logs to share', error)
      return []
    }
  }

  cleanupOldLogs = async () => {
    try {
      await logFiles.removeLegacyFile()
      const oldest = Date.now() - LOGS_KEPT_FOR
      for (const { name, modifiedAt } of await logFiles.list()) {
        if (modifiedAt < oldest) {
          this.debug('Logger/cleanupOldLogs', name)
          await logFiles.remove(name)
        }
      }
    } catch (error) {
      this.error('Logger@cleanupOldLogs', 'Failed to cleanupOldLogs', error)
    }
  }

  /** From here on every console line also goes to this month's log file. */
  overrideConsoleLogs = () => {
    const path = this.getLogFilePath()
    console.debug(`Logs will be written to ${path}`)
    logFiles.recordConsole(path)
  }

  private isNetworkError = (...texts: string[]) =>
    [...REQUEST_ERRORS, ...this.networkErrors].some((fragment) =>
      texts.some((text) => text.toLowerCase().includes(fragment.toLowerCase()))
    )
}

export { LoggerClass }
/** The app's one logger. */
export const Logger = new LoggerClass({ level: LOGGER_LEVEL })
