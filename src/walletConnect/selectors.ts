import { createSelector } from '@reduxjs/toolkit'
import type { StoreState } from 'src/store/StoreState'

export const sessionsSelector = (state: StoreState) => state.walletConnect.sessions
export const pendingSessionsSelector = (state: StoreState) => state.walletConnect.pendingSessions
export const selectPendingActions = (state: StoreState) => state.walletConnect.pendingActions

export const sessionSelector = (state: StoreState, topic: string) =>
  sessionsSelector(state).find((session) => session.topic === topic)

export const selectHasPendingState = (state: StoreState) =>
  selectPendingActions(state).length > 0 || pendingSessionsSelector(state).length > 0

export const selectSessions = createSelector(
  [pendingSessionsSelector, sessionsSelector],
  (pending, sessions) => ({ pending, sessions })
)
