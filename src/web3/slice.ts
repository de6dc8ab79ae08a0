import { createSlice } from '@reduxjs/toolkit'
import { getRehydratePayload, rehydrate } from 'src/store/rehydrate'
import { setAccount } from 'src/web3/actions'

export interface State {
  /** The wallet's address in lower case; null before there is an account. */
  account: string | null
}

const initialState: State = { account: null }

export const { reducer } = createSlice({
  name: 'web3',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(rehydrate, (state, action) => ({
        ...state,
        ...getRehydratePayload<State>(action, 'web3'),
      }))
      .addCase(setAccount, (state, { payload }) => {
        state.account = payload.address
      }),
})
