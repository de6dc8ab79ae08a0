import type { UnknownAction } from '@reduxjs/toolkit'
import type { ParseKeys } from 'i18next'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { showAlert } from 'src/alert/slice'
import { AlertTypes, ErrorDisplayType } from 'src/alert/types'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import { ALERT_BANNER_DURATION } from 'src/config'
import { translator } from 'src/i18n/translator'

/** The texts are shown as they are: translate them first. */
export function showMessage(
  message: string,
  dismissAfter: number | null = ALERT_BANNER_DURATION,
  buttonMessage?: string | null,
  action?: UnknownAction | null,
  title?: string | null
) {
  return showAlert({
    type: AlertTypes.MESSAGE,
    displayMethod: ErrorDisplayType.BANNER,
    message,
    dismissAfter,
    buttonMessage,
    action,
    title,
  })
}

/** Stays until its button, a newer alert or `hideAlert` takes it away. */
export function showToast(
  message: string,
  buttonMessage?: string | null,
  action?: UnknownAction | null,
  title?: string | null
) {
  return showAlert({
    type: AlertTypes.TOAST,
    displayMethod: ErrorDisplayType.BANNER,
    message,
    dismissAfter: null,
    buttonMessage,
    action,
    title,
  })
}

// Three of the errors have no text and are never meant to be seen: their key would show.
const textOf = (error: ErrorMessages, i18nOptions: Record<string, unknown> = {}): string =>
  translator.t(error as ParseKeys, i18nOptions)

export function showError(
  error: ErrorMessages,
  dismissAfter: number | null = ALERT_BANNER_DURATION,
  i18nOptions?: Record<string, unknown>
) {
  AppAnalytics.track(AppEvents.error_displayed, { error })
  return showAlert({
    type: AlertTypes.ERROR,
    displayMethod: ErrorDisplayType.BANNER,
    message: textOf(error, i18nOptions),
    dismissAfter,
    buttonMessage: null,
    action: null,
    title: null,
    underlyingError: error,
  })
}

/** For the screen's own error line; no banner shows it. */
export function showErrorInline(error: ErrorMessages, i18nOptions?: Record<string, unknown>) {
  return showAlert({
    type: AlertTypes.ERROR,
    displayMethod: ErrorDisplayType.INLINE,
    message: textOf(error, i18nOptions),
    underlyingError: error,
  })
}

const knownErrors: ReadonlySet<string> = new Set(Object.values(ErrorMessages))

/** Shows what went wrong when the error is one that users know, and `fallback` otherwise. */
export function showErrorOrFallback(error: Error | null | undefined, fallback: ErrorMessages) {
  if (error && knownErrors.has(error.message)) {
    return showError(error.message as ErrorMessages)
  }
  AppAnalytics.track(AppEvents.error_fallback, { error: fallback })
  return showError(fallback)
}
