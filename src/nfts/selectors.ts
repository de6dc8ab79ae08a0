import { createSelector } from '@reduxjs/toolkit'
import type { StoreState } from 'src/store/StoreState'

export const nftsSelector = (state: StoreState) => state.nfts.nfts
export const nftsLoadingSelector = (state: StoreState) => state.nfts.nftsLoading
export const nftsErrorSelector = (state: StoreState) => state.nfts.nftsError

export const nftsWithMetadataSelector = createSelector(nftsSelector, (nfts) =>
  nfts.filter(({ metadata }) => metadata)
)
