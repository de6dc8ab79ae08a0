import { createSlice } from '@reduxjs/toolkit'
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
    builder.addCase(setAccount, (state, { payload }) => {
      state.account = payload.address
    }),
})
