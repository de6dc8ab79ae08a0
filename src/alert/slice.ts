import type { UnknownAction } from '@reduxjs/toolkit'
import type { ErrorMessages } from 'src/alert/ErrorMessages'
import type { StoreState } from 'src/store/StoreState'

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

export enum Actions {
  SHOW = 'ALERT/SHOW',
  HIDE = 'ALERT/HIDE',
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

export type ShowAlertAction = { type: Actions.SHOW; alertType: AlertTypes } & Omit<Alert, 'type'>
export type HideAlertAction = { type: Actions.HIDE }

export type State = Alert | null

export function reducer(state: State = null, action: UnknownAction): State {
  if (action.type === Actions.SHOW) {
    const { type: _, alertType, ...alert } = action as ShowAlertAction
    return { ...alert, type: alertType }
  }
  // The alert's own action does what the alert asked for, so the alert has served. The very same
  // object is meant: an equal action from elsewhere says nothing about the alert.
  if (action.type === Actions.HIDE || (state?.action && state.action === action)) {
    return null
  }
  return state
}

export const errorSelector = (state: StoreState) => state.alert?.underlyingError ?? null
