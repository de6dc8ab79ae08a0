import type { StoreState } from 'src/store/StoreState'

/** The ways into swapping are offered. */
export const isAppSwapsEnabledSelector = (state: StoreState) => state.app.showSwapMenuInDrawerMenu
