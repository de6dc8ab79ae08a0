import { createAction } from '@reduxjs/toolkit'

export const REHYDRATE = 'persist/REHYDRATE'

/**
 * Comes once at every start, with the stored state or without any.
 * @param error there is a stored state, but only a new start can open it.
 */
export const rehydrate = createAction(
  REHYDRATE,
  (payload?: Record<string, unknown>, error?: Error) => ({ payload, error })
)
