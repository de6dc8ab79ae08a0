import type { Dispatch } from '@reduxjs/toolkit'
import type { StoreState } from 'src/store/StoreState'

interface CurrentStore {
  getState: () => StoreState
  dispatch: Dispatch
  /** Resolves when everything that has changed so far is stored; fails when it can't be. */
  flush: () => Promise<void>
}

let current: CurrentStore | undefined

/** Whoever builds the store hands it over here, so that nothing that it is made of has to import it. */
export function setCurrentStore(store: CurrentStore): void {
  current = store
}

function store(): CurrentStore {
  if (!current) throw new Error('There is no store yet')
  return current
}

// For code outside screens and sagas.

export const currentState = () => store().getState()
export const dispatch: Dispatch = (action) => store().dispatch(action)
export const flushState = () => store().flush()
