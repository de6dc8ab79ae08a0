import { combineReducers, type UnknownAction } from '@reduxjs/toolkit'
import { reducersList } from 'src/store/reducersList'
import type { StoreState } from 'src/store/StoreState'

const combined = combineReducers(reducersList)

/** Removing the wallet from the device starts every slice anew, but for what stays useful. */
export function rootReducer(state: StoreState | undefined, action: UnknownAction): StoreState {
  if (action.type === 'ACCOUNT/CLEAR_STORED_ACCOUNT' && state) {
    return { ...combined(undefined, action), ...keptOnClearing(state, action) }
  }
  return combined(state, action)
}

function keptOnClearing(state: StoreState, action: UnknownAction): Partial<StoreState> {
  const kept: Record<string, unknown> = {}
  if ('localCurrency' in state) {
    kept.localCurrency = state.localCurrency
  }
  if ('identity' in state) {
    const identity = (
      reducersList as Record<string, (slice: unknown, action: UnknownAction) => unknown>
    ).identity
    kept.identity = identity?.(state.identity, action)
  }
  return kept as Partial<StoreState>
}
