import type { UnknownAction } from '@reduxjs/toolkit'
import type { ErrorMessages } from 'src/alert/ErrorMessages'

export enum ErrorDisplayType {
  BANNER,
  /** Drawn by the screen itself, under the input that it is about. */
  INLINE,
}

export enum AlertTypes {
  MESSAGE = 'message',
  ERROR = 'error',
  TOAST = 'toast',
}

export interface Alert {
  displayMethod: ErrorDisplayType
  type: AlertTypes
  message: string
  /** In milliseconds; null keeps the alert until it is pressed or replaced. */
  dismissAfter?: number | null
  buttonMessage?: string | null
  /** Dispatched when the alert is pressed. */
  action?: UnknownAction | null
  title?: string | null
  underlyingError?: ErrorMessages | null
}
