import { configureStore, createAction, type UnknownAction } from '@reduxjs/toolkit'
import { connectStore } from 'src/root/connectStore'
import { rootReducer } from 'src/root/rootReducer'
import { withRehydration } from 'src/store/persistence'
import type { StoreState } from 'src/store/StoreState'
import { mergeStates, type StateOverrides } from 'testing/state'

/** The state that the app starts with, but for these fields. */
export const stateWith = (overrides: StateOverrides = {}) =>
  mergeStates(rootReducer(undefined, { type: 'testing/start' }), overrides) as StoreState

const replaced = createAction<StoreState>('testing/replaced')

const reducer = withRehydration<StoreState>(rootReducer)

/** The whole state, without the app's workflows and without a file. */
export const store = configureStore({
  reducer: (state: StoreState | undefined, action: UnknownAction) =>
    replaced.match(action) ? action.payload : reducer(state, action),
  middleware: (getDefault) => getDefault({ immutableCheck: false, serializableCheck: false }),
})
connectStore(store)

/** Forgets what earlier tests did to the store. */
export const resetStore = (overrides?: StateOverrides) =>
  void store.dispatch(replaced(stateWith(overrides)))
