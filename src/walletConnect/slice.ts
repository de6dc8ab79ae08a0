import { createSlice, isAnyOf } from '@reduxjs/toolkit'
import type {
  WalletConnectSession,
  WalletConnectSessionProposal,
  WalletConnectSessionRequest,
} from 'src/platform/walletConnect'
import {
  acceptRequest,
  acceptSession,
  closeSession,
  denyRequest,
  denySession,
  removeExpiredSessions,
  sessionCreated,
  sessionDeleted,
  sessionPayload,
  sessionProposal,
} from 'src/walletConnect/actions'

/** Each list in the order of arrival. What is pending waits for the user's answer. */
export interface State {
  sessions: WalletConnectSession[]
  pendingSessions: WalletConnectSessionProposal[]
  pendingActions: WalletConnectSessionRequest[]
}

const initialState: State = { sessions: [], pendingSessions: [], pendingActions: [] }

export const { reducer } = createSlice({
  name: 'walletConnect',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(sessionProposal, (state, { payload }) => {
        state.pendingSessions.push(payload.session)
      })
      .addCase(sessionCreated, (state, { payload }) => {
        state.sessions.push(payload.session)
      })
      .addCase(sessionPayload, (state, { payload }) => {
        state.pendingActions.push(payload.request)
      })
      .addCase(removeExpiredSessions, (state, { payload: { dateInSeconds } }) => {
        state.sessions = state.sessions.filter(({ expiry }) => expiry > dateInSeconds)
        state.pendingActions = state.pendingActions.filter(({ topic }) =>
          state.sessions.some((session) => session.topic === topic)
        )
        state.pendingSessions = state.pendingSessions.filter(
          ({ params }) => params.expiryTimestamp > dateInSeconds
        )
      })
      .addMatcher(isAnyOf(acceptSession, denySession), (state, { payload: { session } }) => {
        state.pendingSessions = state.pendingSessions.filter(({ id }) => id !== session.id)
      })
      .addMatcher(isAnyOf(closeSession, sessionDeleted), (state, { payload: { session } }) => {
        state.sessions = state.sessions.filter(({ topic }) => topic !== session.topic)
        state.pendingActions = state.pendingActions.filter(({ topic }) => topic !== session.topic)
      })
      .addMatcher(isAnyOf(acceptRequest, denyRequest), (state, { payload: { request } }) => {
        state.pendingActions = state.pendingActions.filter(
          ({ id, topic }) => id !== request.id || topic !== request.topic
        )
      }),
})
