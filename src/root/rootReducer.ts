import { combineReducers, type UnknownAction } from '@reduxjs/toolkit'
import { clearStoredAccount } from 'src/account/actions'
import { apiReducersList, reducersList } from 'src/root/reducersList'
import type { StoreState } from 'src/store/StoreState'

const combined = combineReducers({ ...reducersList, ...apiReducersList })

/** Removing the wallet from the device starts every slice anew, but for what stays useful. */
export function rootReducer(state: StoreState | undefined, action: UnknownAction): StoreState {
  if (clearStoredAccount.match(action) && state) {
    return {
      ...combined(undefined, action),
      localCurrency: state.localCurrency,
      identity: reducersList.identity(state.identity, action),
    }
  }
  return combined(state, action)
}
