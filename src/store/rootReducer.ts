import { combineReducers, type UnknownAction } from '@reduxjs/toolkit'
import { reducersList } from 'src/store/reducersList'
import type { StoreState } from 'src/store/StoreState'

const combined = combineReducers(reducersList)

/** Removing the wallet from the device starts every slice anew, but for what stays useful. */
export function rootReducer(state: StoreState | undefined, action: UnknownAction): StoreState {
  if (action.type === 'ACCOUNT/CLEAR_STORED_ACCOUNT' && state) {
    return {
      ...combined(undefined, action),
      localCurrency: state.localCurrency,
      identity: reducersList.identity(state.identity, action),
    }
  }
  return combined(state, action)
}
