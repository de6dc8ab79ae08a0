import { createSelector } from '@reduxjs/toolkit'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import type { StoreState } from 'src/store/StoreState'
import { requestKey } from 'src/walletConnect/questions'

export const sessionsSelector = (state: StoreState) => state.walletConnect.sessions
export const pendingSessionsSelector = (state: StoreState) => state.walletConnect.pendingSessions
export const selectPendingActions = (state: StoreState) => state.walletConnect.pendingActions

export const sessionSelector = (state: StoreState, topic: string) =>
  sessionsSelector(state).find((session) => session.topic === topic)

/** What the dapp was told, or should have been. */
export const answerSelector = (state: StoreState, request: WalletConnectSessionRequest) =>
  state.walletConnect.answers.find(({ key }) => key === requestKey(request))?.answer

export const selectHasPendingState = (state: StoreState) =>
  selectPendingActions(state).length > 0 || pendingSessionsSelector(state).length > 0

export const selectSessions = createSelector(
  [pendingSessionsSelector, sessionsSelector],
  (pending, sessions) => ({ pending, sessions })
)
