import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { BigNumber } from 'bignumber.js'

export interface PriceHistoryPoint {
  /** The price of one token. */
  priceUsd: BigNumber.Value
  /** In ms. */
  priceFetchedAt: number
}

interface PriceHistory {
  status: 'loading' | 'success' | 'error'
  /** Oldest first. */
  prices?: PriceHistoryPoint[]
}

/** By token id. */
export type State = Record<string, PriceHistory>

const slice = createSlice({
  name: 'priceHistory',
  initialState: {} as State,
  reducers: {
    fetchPriceHistoryStart: (
      state,
      {
        payload: { tokenId },
      }: PayloadAction<{ tokenId: string; startTimestamp: number; endTimestamp: number }>
    ) => {
      state[tokenId] = { ...state[tokenId], status: 'loading' }
    },
    fetchPriceHistorySuccess: (
      state,
      {
        payload: { tokenId, prices },
      }: PayloadAction<{ tokenId: string; prices: PriceHistoryPoint[] }>
    ) => {
      state[tokenId] = { status: 'success', prices }
    },
    fetchPriceHistoryFailure: (
      state,
      { payload: { tokenId } }: PayloadAction<{ tokenId: string }>
    ) => {
      state[tokenId] = { ...state[tokenId], status: 'error' }
    },
  },
})

export const { fetchPriceHistoryStart, fetchPriceHistorySuccess, fetchPriceHistoryFailure } =
  slice.actions
export const { reducer } = slice
