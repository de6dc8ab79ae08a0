/*
 * Keeps the address of the wallet's account, set by an action or brought back from the stored
 * state.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import { getRehydratePayload, REHYDRATE } from 'src/store/rehydrate'
import { Actions, type SetAccountAction } from 'src/web3/actions'

export interface State {
  /** The wallet's address in lower case; null before there is an account. */
  account: string | null
}

const initialState: State = { account: null }

export function reducer(state: State = initialState, action: UnknownAction): State {
  switch (action.type) {
    case REHYDRATE:
      // Stored fields come last and so replace the present ones; a field that wasn't stored keeps
      // its value.
      return { ...state, ...getRehydratePayload(action, 'web3') }
    case Actions.SET_ACCOUNT:
      return { ...state, account: (action as unknown as SetAccountAction).address.toLowerCase() }
    default:
      return state
  }
}
