import { createSelector } from '@reduxjs/toolkit'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import type { StoreState } from 'src/store/StoreState'
import { isExpired, paymentOf, type Question, requestKey } from 'src/walletConnect/questions'

export const sessionsSelector = (state: StoreState) => state.walletConnect.sessions
export const pendingSessionsSelector = (state: StoreState) => state.walletConnect.pendingSessions
export const selectPendingActions = (state: StoreState) => state.walletConnect.pendingActions

export const sessionSelector = (state: StoreState, topic: string) =>
  sessionsSelector(state).find((session) => session.topic === topic)

/** What the dapp was told, or should have been. */
export const answerSelector = (state: StoreState, request: WalletConnectSessionRequest) =>
  state.walletConnect.answers.find(({ key }) => key === requestKey(request))?.answer

/** In seconds. */
const ASKED_AGAIN_WITHIN = 15 * 60

/**
 * The hash of a payment whose dapp had given up when the answer came, or while the app was closed. The dapp
 * takes it for unpaid, and now asks for it again.
 */
export function unheardPaymentSelector(state: StoreState, asked: WalletConnectSessionRequest) {
  for (const earlier of state.walletConnect.unheardPayments) {
    const mayBeAskedAgain =
      isExpired(earlier) && !isExpired(earlier, Date.now() / 1000 - ASKED_AGAIN_WITHIN)
    const answer = mayBeAskedAgain && answerSelector(state, earlier)
    if (answer && 'result' in answer && paymentOf(earlier) === paymentOf(asked)) {
      return answer.result
    }
  }
  return undefined
}

/** All that waits for the user's answer. */
export const selectQuestions = createSelector(
  [pendingSessionsSelector, selectPendingActions],
  (proposals, requests): Question[] => [...proposals, ...requests]
)

export const selectHasPendingState = (state: StoreState) => selectQuestions(state).length > 0

export const selectSessions = createSelector(
  [pendingSessionsSelector, sessionsSelector],
  (pending, sessions) => ({ pending, sessions })
)
