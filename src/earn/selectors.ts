import type { StoreState } from 'src/store/StoreState'

export const depositStatusSelector = (state: StoreState) => state.earn.depositStatus
export const withdrawStatusSelector = (state: StoreState) => state.earn.withdrawStatus
