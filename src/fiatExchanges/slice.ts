import { createSlice } from '@reduxjs/toolkit'
import { assignProviderToTxHash, checkoutOpened, setProviderLogos } from 'src/fiatExchanges/actions'
import type { ProviderDisplayInfo } from 'src/fiatExchanges/types'

export interface State {
  txHashToProvider: Record<string, ProviderDisplayInfo>
  /** Image addresses by provider name. */
  providerLogos: Record<string, string>
  /** When each provider's checkout was opened last, by the provider's name. */
  checkouts: Record<string, number>
}

const initialState: State = { txHashToProvider: {}, providerLogos: {}, checkouts: {} }

export const { reducer } = createSlice({
  name: 'fiatExchanges',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(assignProviderToTxHash, (state, { payload }) => {
        state.txHashToProvider[payload.txHash] = payload.displayInfo
      })
      .addCase(checkoutOpened, (state, { payload }) => {
        state.checkouts[payload.provider] = payload.openedAt
      })
      .addCase(setProviderLogos, (state, { payload }) => {
        state.providerLogos = payload.providerLogos
      }),
})
