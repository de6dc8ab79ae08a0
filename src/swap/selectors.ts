import type { StoreState } from 'src/store/StoreState'

/** The ways into swapping are offered. */
export const isAppSwapsEnabledSelector = (state: StoreState) => state.app.showSwapMenuInDrawerMenu

export const currentSwapSelector = (state: StoreState) => state.swap.currentSwap

export const priceImpactWarningThresholdSelector = (state: StoreState) =>
  state.swap.priceImpactWarningThreshold

export const lastSwappedSelector = (state: StoreState) => state.swap.lastSwapped
