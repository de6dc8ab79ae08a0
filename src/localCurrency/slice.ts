import { createSlice } from '@reduxjs/toolkit'
import {
  fetchCurrentRate,
  fetchCurrentRateFailure,
  fetchCurrentRateSuccess,
  selectPreferredCurrency,
} from 'src/localCurrency/actions'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'

export interface State {
  isLoading: boolean
  /** The last fetch of the rate failed. */
  error: boolean
  /** How many units of `fetchedCurrencyCode` one US dollar buys. */
  usdToLocalRate: string | null
  /** In ms. */
  lastSuccessfulUpdate?: number
  fetchedCurrencyCode?: LocalCurrencyCode
  /** Absent until the user chooses one. */
  preferredCurrencyCode?: LocalCurrencyCode
}

const initialState: State = { isLoading: false, error: false, usdToLocalRate: null }

export const { reducer } = createSlice({
  name: 'localCurrency',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(fetchCurrentRate, (state, { payload }) => {
        state.isLoading = true
        // Otherwise each try would tell the user of the failure anew.
        if (!payload.isRenewal) state.error = false
      })
      .addCase(fetchCurrentRateSuccess, (state, { payload }) => {
        state.isLoading = false
        state.error = false
        state.usdToLocalRate = payload.usdToLocalRate
        state.lastSuccessfulUpdate = payload.now
        state.fetchedCurrencyCode = payload.currencyCode
      })
      // An older rate of the same currency is better than none.
      .addCase(fetchCurrentRateFailure, (state) => {
        state.isLoading = false
        state.error = true
      })
      .addCase(selectPreferredCurrency, (state, { payload }) => {
        state.preferredCurrencyCode = payload.currencyCode
      }),
})
