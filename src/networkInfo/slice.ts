/*
 * Keeps the state of the network and the user's location. It has no actions of its own and changes
 * through the two that the workflows dispatch.
 */
import { createSlice } from '@reduxjs/toolkit'
import { setNetworkConnectivity, updateUserLocationData } from 'src/networkInfo/actions'
import type { UserLocationData } from 'src/networkInfo/types'

export interface State {
  connected: boolean
  hasBeenConnected: boolean
  userLocationData: UserLocationData
}

const initialState: State = {
  connected: false,
  hasBeenConnected: false,
  userLocationData: { countryCodeAlpha2: null, region: null, ipAddress: null },
}

/** Holds for this run only: never written to the state file. */
export const { reducer } = createSlice({
  name: 'networkInfo',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(setNetworkConnectivity, (state, { payload }) => {
        state.connected = payload.connected
        // Once true it stays true. Going offline clears only `connected`, so the two together tell
        // a lost connection from one that has not been there yet.
        state.hasBeenConnected ||= payload.connected
      })
      .addCase(updateUserLocationData, (state, { payload }) => {
        state.userLocationData = payload.userLocationData
      }),
})
