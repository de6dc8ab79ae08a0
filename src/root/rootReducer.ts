import { combineReducers, type UnknownAction } from '@reduxjs/toolkit'
import { clearStoredAccount } from 'src/account/actions'
import { apiReducersList, reducersList } from 'src/root/reducersList'
import type { StoreState } from 'src/store/StoreState'
import { leaveAccount } from 'src/web3/actions'

const combined = combineReducers({ ...reducersList, ...apiReducersList })

/** Who removes or leaves a wallet starts every slice anew, but for what stays useful. */
export function rootReducer(state: StoreState | undefined, action: UnknownAction): StoreState {
  if (clearStoredAccount.match(action) && state) {
    // Not whose wallets the numbers lead to: the phone may get a new owner, and would pay whom this one has confirmed.
    return { ...combined(undefined, action), localCurrency: state.localCurrency }
  }
  if (leaveAccount.match(action) && state) {
    // The onboarding goes on, for another wallet.
    const { account, app, home, i18n, localCurrency, networkInfo } = combined(state, action)
    const kept = { account, app, home, i18n, localCurrency, networkInfo }
    return { ...combined(undefined, action), ...kept }
  }
  return combined(state, action)
}
