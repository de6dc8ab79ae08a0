import type { UnknownAction } from '@reduxjs/toolkit'

export enum Actions {
  SET_CONNECTED = 'NETWORK_INFO/SET_CONNECTED',
  UPDATE_USER_LOCATION_DATA = 'NETWORK_INFO/UPDATE_USER_LOCATION_DATA',
}

/** Where the user is, as far as that is known. */
export interface UserLocationData {
  /** Two capital letters, such as "DE". */
  countryCodeAlpha2: string | null
  region: string | null
  ipAddress: string | null
}

export interface State {
  connected: boolean
  userLocationData: UserLocationData
}

export const setNetworkConnectivity = (connected: boolean) => ({
  type: Actions.SET_CONNECTED as const,
  connected,
})

export const updateUserLocationData = (userLocationData: UserLocationData) => ({
  type: Actions.UPDATE_USER_LOCATION_DATA as const,
  userLocationData,
})

type ActionTypes = ReturnType<typeof setNetworkConnectivity | typeof updateUserLocationData>

const initialState: State = {
  connected: false,
  userLocationData: { countryCodeAlpha2: null, region: null, ipAddress: null },
}

/** Holds for this run only: never written to the state file. */
export function reducer(state: State = initialState, unknownAction: UnknownAction): State {
  const action = unknownAction as ActionTypes
  switch (action.type) {
    case Actions.SET_CONNECTED:
      return { ...state, connected: action.connected }
    case Actions.UPDATE_USER_LOCATION_DATA:
      return { ...state, userLocationData: action.userLocationData }
    default:
      return state
  }
}
