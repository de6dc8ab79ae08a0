import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { updateRemoteConfigValues } from 'src/app/actions'
import type { ActiveDapp, Dapp, DappCategory, DappDirectory } from 'src/dapps/types'
import { REMOTE_CONFIG_VALUES_DEFAULTS } from 'src/firebase/remoteConfigValuesDefaults'

export interface State {
  /** Dapps open in the app's own browser. */
  dappsWebViewEnabled: boolean
  /** The dapp selected last, until the app's browser closes. */
  activeDapp: ActiveDapp | null
  maxNumRecentDapps: number
  /** The most recent first. */
  recentDappIds: string[]
  dappListApiUrl: string | null
  dappsList: Dapp[]
  dappsListLoading: boolean
  dappsListError: string | null
  dappsCategories: DappCategory[]
  favoriteDappIds: string[]
  mostPopularDappIds: string[]
}

const initialState: State = {
  dappsWebViewEnabled: REMOTE_CONFIG_VALUES_DEFAULTS.dappsWebViewEnabled,
  activeDapp: null,
  maxNumRecentDapps: REMOTE_CONFIG_VALUES_DEFAULTS.maxNumRecentDapps,
  recentDappIds: [],
  dappListApiUrl: REMOTE_CONFIG_VALUES_DEFAULTS.dappListApiUrl,
  dappsList: [],
  dappsListLoading: false,
  dappsListError: null,
  dappsCategories: [],
  favoriteDappIds: [],
  mostPopularDappIds: [],
}

const slice = createSlice({
  name: 'dapps',
  initialState,
  reducers: {
    dappSelected: (state, { payload: { dapp } }: PayloadAction<{ dapp: ActiveDapp }>) => {
      state.recentDappIds = [dapp.id, ...state.recentDappIds.filter((id) => id !== dapp.id)]
      state.activeDapp = dapp
    },
    dappSessionEnded: (state) => {
      state.activeDapp = null
    },
    fetchDappsList: (state) => {
      state.dappsListLoading = true
      state.dappsListError = null
    },
    fetchDappsListCompleted: (state, { payload }: PayloadAction<DappDirectory>) => {
      const listed = new Set(payload.dapps.map(({ id }) => id))
      state.dappsListLoading = false
      state.dappsListError = null
      state.dappsList = payload.dapps
      state.dappsCategories = payload.categories
      state.recentDappIds = state.recentDappIds.filter((id) => listed.has(id))
      state.favoriteDappIds = state.favoriteDappIds.filter((id) => listed.has(id))
      state.mostPopularDappIds = payload.mostPopularDappIds
    },
    fetchDappsListFailed: (state, { payload }: PayloadAction<{ error: string }>) => {
      state.dappsListLoading = false
      state.dappsListError = payload.error
    },
    favoriteDapp: (state, { payload: { dappId } }: PayloadAction<{ dappId: string }>) => {
      if (!state.favoriteDappIds.includes(dappId)) state.favoriteDappIds.push(dappId)
    },
    unfavoriteDapp: (state, { payload: { dappId } }: PayloadAction<{ dappId: string }>) => {
      state.favoriteDappIds = state.favoriteDappIds.filter((id) => id !== dappId)
    },
  },
  extraReducers: (builder) => {
    builder.addCase(updateRemoteConfigValues, (state, { payload: { configValues } }) => {
      state.dappsWebViewEnabled = configValues.dappsWebViewEnabled
      state.maxNumRecentDapps = configValues.maxNumRecentDapps
      state.dappListApiUrl = configValues.dappListApiUrl
    })
  },
})

export const {
  dappSelected,
  dappSessionEnded,
  fetchDappsList,
  fetchDappsListCompleted,
  fetchDappsListFailed,
  favoriteDapp,
  unfavoriteDapp,
} = slice.actions
export const { reducer } = slice
