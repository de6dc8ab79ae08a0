import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import {
  isClaimActivityId,
  type PendingPointsEvent,
  type PointsActivityId,
  type PointsConfig,
  type PointsHistoryRecord,
} from 'src/points/types'
import { rehydrate } from 'src/store/rehydrate'

type Status = 'idle' | 'loading' | 'success' | 'error'

export interface State {
  pointsHistory: PointsHistoryRecord[]
  nextPageUrl: string | null
  getHistoryStatus: 'idle' | 'loading' | 'errorFirstPage' | 'errorNextPage'
  pointsConfig: PointsConfig
  pointsConfigStatus: Status
  /** The oldest first. */
  pendingPointsEvents: PendingPointsEvent[]
  pointsBalanceStatus: Status
  pointsBalance: string
  /** The activities that count once for a wallet, and whether they were reported. */
  trackOnceActivities: Partial<Record<PointsActivityId, boolean>>
  introHasBeenDismissed: boolean
}

const initialState: State = {
  pointsHistory: [],
  nextPageUrl: null,
  getHistoryStatus: 'idle',
  pointsConfig: { activitiesById: {} },
  pointsConfigStatus: 'idle',
  pendingPointsEvents: [],
  pointsBalanceStatus: 'idle',
  pointsBalance: '0',
  trackOnceActivities: { 'create-wallet': false },
  introHasBeenDismissed: false,
}

type Paging = PayloadAction<{ getNextPage: boolean }>

const slice = createSlice({
  name: 'points',
  initialState,
  reducers: {
    getHistoryStarted: (state, _action: Paging) => {
      state.getHistoryStatus = 'loading'
    },
    getHistorySucceeded: (
      state,
      {
        payload,
      }: PayloadAction<{
        appendHistory: boolean
        newPointsHistory: PointsHistoryRecord[]
        nextPageUrl: string | null
      }>
    ) => {
      const before = payload.appendHistory ? state.pointsHistory : []
      state.pointsHistory = [...before, ...payload.newPointsHistory]
      state.nextPageUrl = payload.nextPageUrl
      state.getHistoryStatus = 'idle'
    },
    getHistoryError: (state, { payload }: Paging) => {
      state.getHistoryStatus = payload.getNextPage ? 'errorNextPage' : 'errorFirstPage'
    },
    getPointsConfigStarted: (state) => {
      state.pointsConfigStatus = 'loading'
    },
    getPointsConfigSucceeded: (state, { payload }: PayloadAction<PointsConfig>) => {
      state.pointsConfig = payload
      state.pointsConfigStatus = 'success'
    },
    getPointsConfigError: (state) => {
      state.pointsConfigStatus = 'error'
    },
    getPointsConfigRetry: () => {},
    sendPointsEventStarted: (state, { payload }: PayloadAction<PendingPointsEvent>) => {
      state.pendingPointsEvents.push(payload)
      const { activityId } = payload.event
      if (activityId in state.trackOnceActivities) state.trackOnceActivities[activityId] = true
    },
    pointsEventProcessed: (state, { payload }: PayloadAction<{ id: string }>) => {
      state.pendingPointsEvents = state.pendingPointsEvents.filter(({ id }) => id !== payload.id)
    },
    getPointsBalanceStarted: (state) => {
      state.pointsBalanceStatus = 'loading'
    },
    getPointsBalanceSucceeded: (state, { payload }: PayloadAction<string>) => {
      state.pointsBalance = payload
      state.pointsBalanceStatus = 'success'
    },
    getPointsBalanceError: (state) => {
      state.pointsBalanceStatus = 'error'
    },
    pointsIntroDismissed: (state) => {
      state.introHasBeenDismissed = true
    },
  },
  extraReducers: (builder) => {
    builder.addCase(rehydrate, (state) => {
      // A later version may have stored kinds that this one can't show.
      state.pointsHistory = state.pointsHistory.filter(({ activityId }) =>
        isClaimActivityId(activityId)
      )
    })
  },
})

export const {
  getHistoryStarted,
  getHistorySucceeded,
  getHistoryError,
  getPointsConfigStarted,
  getPointsConfigSucceeded,
  getPointsConfigError,
  getPointsConfigRetry,
  sendPointsEventStarted,
  pointsEventProcessed,
  getPointsBalanceStarted,
  getPointsBalanceSucceeded,
  getPointsBalanceError,
  pointsIntroDismissed,
} = slice.actions
export const { reducer } = slice
