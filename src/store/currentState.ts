import type { StoreState } from 'src/store/StoreState'

/**
 * The state at this moment, for code outside screens and sagas. The store is looked up when asked for,
 * not when this file loads, because the store's own parts use such code.
 */
export const currentState = (): StoreState =>
  (require('src/store/store') as typeof import('src/store/store')).store.getState()
