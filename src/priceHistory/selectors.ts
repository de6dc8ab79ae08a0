import type { PriceHistoryPoint } from 'src/priceHistory/slice'
import type { StoreState } from 'src/store/StoreState'

const none: PriceHistoryPoint[] = []

export const priceHistoryPricesSelector = (state: StoreState, tokenId: string) =>
  state.priceHistory[tokenId]?.prices ?? none

export const priceHistoryStatusSelector = (state: StoreState, tokenId: string) =>
  state.priceHistory[tokenId]?.status
