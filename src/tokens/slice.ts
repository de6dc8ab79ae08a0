import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { StoredTokenBalance, StoredTokenBalances } from 'src/tokens/types'
import { setAccount } from 'src/web3/actions'

export interface State {
  /** Every known token by its id, held or not. */
  tokenBalances: StoredTokenBalances
  /** A fetch runs, and asked to be shown. */
  loading: boolean
  /** The last fetch failed. */
  error: boolean
  /** The wallet may hold more than `tokenBalances` says: some of what was sent couldn't be read. */
  hasGaps: boolean
}

const initialState: State = { tokenBalances: {}, loading: false, error: false, hasGaps: false }

const slice = createSlice({
  name: 'tokens',
  initialState,
  reducers: {
    setTokenBalances: {
      prepare: (tokenBalances: StoredTokenBalances, hasGaps = false) => ({
        payload: tokenBalances,
        meta: { hasGaps },
      }),
      reducer: (
        _state,
        { payload, meta }: PayloadAction<StoredTokenBalances, string, { hasGaps: boolean }>
      ) => ({ tokenBalances: payload, loading: false, error: false, hasGaps: meta.hasGaps }),
    },
    fetchTokenBalances: (
      state,
      { payload }: PayloadAction<{ showLoading: boolean; isRenewal?: boolean }>
    ) => {
      state.loading = payload.showLoading
      // Nobody has asked for a renewal, so a failure stands until there is an answer.
      if (!payload.isRenewal) state.error = false
    },
    fetchTokenBalancesFailure: (state) => {
      state.loading = false
      state.error = true
    },
    importToken: (state, { payload }: PayloadAction<StoredTokenBalance>) => {
      state.tokenBalances[payload.tokenId] = {
        ...payload,
        showZeroBalance: true,
        isManuallyImported: true,
      }
    },
  },
  // The balances were those of the wallet before.
  extraReducers: (builder) => builder.addCase(setAccount, () => initialState),
})

export const { setTokenBalances, fetchTokenBalances, fetchTokenBalancesFailure, importToken } =
  slice.actions
export const { reducer } = slice
