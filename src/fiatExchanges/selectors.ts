import type { StoreState } from 'src/store/StoreState'

export const txHashToFeedInfoSelector = (state: StoreState) => state.fiatExchanges.txHashToProvider
export const providerLogosSelector = (state: StoreState) => state.fiatExchanges.providerLogos
