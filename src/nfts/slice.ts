import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { OwnedNft } from 'src/nfts/types'

export interface State {
  nftsLoading: boolean
  /** Of the last fetch that failed. */
  nftsError: string | null
  nfts: OwnedNft[]
}

const initialState: State = { nftsLoading: false, nftsError: null, nfts: [] }

const slice = createSlice({
  name: 'nfts',
  initialState,
  reducers: {
    fetchNfts: (state) => ({ ...state, nftsLoading: true, nftsError: null }),
    fetchNftsCompleted: (state, { payload }: PayloadAction<{ nfts: OwnedNft[] }>) => ({
      ...state,
      nftsLoading: false,
      nfts: payload.nfts,
    }),
    fetchNftsFailed: (state, { payload }: PayloadAction<{ error: string }>) => ({
      ...state,
      nftsLoading: false,
      nftsError: payload.error,
    }),
  },
})

export const { fetchNfts, fetchNftsCompleted, fetchNftsFailed } = slice.actions
export const { reducer } = slice
