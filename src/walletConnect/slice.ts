import { createSlice, isAnyOf } from '@reduxjs/toolkit'
import type {
  RequestAnswer,
  WalletConnectSession,
  WalletConnectSessionProposal,
  WalletConnectSessionRequest,
} from 'src/platform/walletConnect'
import { transactionSettled, transactionSigned, transactionWithdrawn } from 'src/transactions/slice'
import {
  acceptRequest,
  acceptSession,
  answerHeard,
  closeSession,
  denyRequest,
  denySession,
  removeExpiredSessions,
  requestAnswered,
  sessionCreated,
  sessionDeleted,
  sessionExtended,
  sessionPayload,
  sessionProposal,
} from 'src/walletConnect/actions'
import { SupportedActions } from 'src/walletConnect/consts'
import { isExpired, paymentOf, requestKey, topicOf } from 'src/walletConnect/questions'

/** Each list in the order of arrival. What is pending waits for the user's answer. */
export interface State {
  sessions: WalletConnectSession[]
  pendingSessions: WalletConnectSessionProposal[]
  pendingActions: WalletConnectSessionRequest[]
  /**
   * The newest first, by `requestKey`. A request may come again after a restart: the dapp then gets the
   * same answer, and the user isn't asked to pay once more.
   */
  answers: { key: string; answer: RequestAnswer }[]
  /** Allowed payments of which the dapps may not have heard in time. The newest first. */
  unheardPayments: WalletConnectSessionRequest[]
}

const initialState: State = {
  sessions: [],
  pendingSessions: [],
  pendingActions: [],
  answers: [],
  unheardPayments: [],
}

/** Of each dapp. It is more than one asks for at once: tools that take back approvals ask for 50 transactions. */
const ANSWERS_KEPT = 100

function keepAnswer(state: State, key: string, answer: RequestAnswer) {
  const others = state.answers.filter((each) => each.key !== key)
  const topic = topicOf(key)
  const tooOld = others.filter((each) => topicOf(each.key) === topic)[ANSWERS_KEPT - 1]
  state.answers = [{ key, answer }, ...others.filter((each) => each !== tooOld)]
}

function forgetPayment(state: State, hash: string) {
  state.answers = state.answers.filter(
    ({ answer }) => !('result' in answer && answer.result === hash)
  )
}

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
      .addCase(sessionExtended, (state, { payload: { session } }) => {
        for (const each of state.sessions) {
          if (each.topic === session.topic) each.expiry = session.expiry
        }
      })
      .addCase(sessionPayload, (state, { payload }) => {
        state.pendingActions.push(payload.request)
      })
      .addCase(removeExpiredSessions, (state, { payload: { dateInSeconds } }) => {
        state.sessions = state.sessions.filter(({ expiry }) => expiry > dateInSeconds)
        state.pendingActions = state.pendingActions.filter(
          (request) =>
            !isExpired(request, dateInSeconds) &&
            state.sessions.some(({ topic }) => topic === request.topic)
        )
        state.answers = state.answers.filter(({ key }) =>
          state.sessions.some(({ topic }) => topic === topicOf(key))
        )
        state.pendingSessions = state.pendingSessions.filter(
          (proposal) => !isExpired(proposal, dateInSeconds)
        )
      })
      .addCase(requestAnswered, (state, { payload: { request, answer } }) =>
        keepAnswer(state, requestKey(request), answer)
      )
      .addCase(denyRequest, (state, { payload: { request, reason } }) => {
        // A sheet refuses whenever it goes away, also after another answer, which must stay.
        if (state.pendingActions.some((each) => requestKey(each) === requestKey(request))) {
          keepAnswer(state, requestKey(request), { error: reason })
        }
      })
      // A transaction is stored before it leaves, and with it the hash that the dapp must hear.
      .addCase(transactionSigned, (state, { payload: { requestKey: key, hash } }) => {
        if (key) keepAnswer(state, key, { result: hash })
      })
      .addCase(transactionWithdrawn, (state, { payload }) => forgetPayment(state, payload))
      // The dapp that asks for it again has the user asked anew.
      .addCase(transactionSettled, (state, { payload: { hash, end } }) => {
        if (end !== 'success') forgetPayment(state, hash)
      })
      .addCase(answerHeard, (state, { payload: { request } }) => {
        const heard = paymentOf(request)
        state.unheardPayments = state.unheardPayments.filter((each) => paymentOf(each) !== heard)
      })
      .addCase(acceptRequest, (state, { payload: { request } }) => {
        if (request.params.request.method === SupportedActions.eth_sendTransaction) {
          state.unheardPayments = [request, ...state.unheardPayments].slice(0, ANSWERS_KEPT)
        }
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
          (each) => requestKey(each) !== requestKey(request)
        )
      }),
})
