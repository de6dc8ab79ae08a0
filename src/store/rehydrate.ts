import type { UnknownAction } from '@reduxjs/toolkit'

/** Comes once at every start, with the stored state or without any. */
export const REHYDRATE = 'persist/REHYDRATE'

export interface RehydrateAction {
  type: typeof REHYDRATE
  payload?: Record<string, unknown>
  /** There is a stored state, but only a new start can open it. */
  error?: Error
}

/** The stored part of one slice; empty when nothing was stored of it. */
export function getRehydratePayload<Slice extends object = Record<string, unknown>>(
  action: UnknownAction | RehydrateAction,
  key: string
): Partial<Slice> {
  const payload = action.payload as RehydrateAction['payload'] | null
  return (payload?.[key] as Partial<Slice> | undefined) ?? {}
}
