import type { StoreState } from 'src/store/StoreState'

export const errorSelector = (state: StoreState) => state.alert?.underlyingError ?? null
