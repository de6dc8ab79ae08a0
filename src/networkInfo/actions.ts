/*
 * Builds the two actions that carry connectivity and location to the store, each wrapping its
 * argument in a named payload field.
 */
import { createAction } from '@reduxjs/toolkit'
import type { UserLocationData } from 'src/networkInfo/types'

export const setNetworkConnectivity = createAction(
  'NETWORK_INFO/SET_CONNECTED',
  (connected: boolean) => ({ payload: { connected } })
)

export const updateUserLocationData = createAction(
  'NETWORK_INFO/UPDATE_USER_LOCATION_DATA',
  (userLocationData: UserLocationData) => ({ payload: { userLocationData } })
)
