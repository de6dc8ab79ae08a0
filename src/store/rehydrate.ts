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

/** The stored part of one slice; empty when nothing was stored of it. */
export function getRehydratePayload<Slice extends object = Record<string, unknown>>(
  { payload }: { payload?: Record<string, unknown> },
  key: string
): Partial<Slice> {
  return (payload?.[key] as Partial<Slice> | undefined) ?? {}
}
