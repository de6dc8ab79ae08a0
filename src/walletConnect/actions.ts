import { createAction } from '@reduxjs/toolkit'
import type { WalletConnectPairingOrigin } from 'src/analytics/types'
import type { SerializablePreparedTransaction } from 'src/chain/types'
import type {
  Namespaces,
  Reason,
  RequestAnswer,
  WalletConnectSession,
  WalletConnectSessionProposal,
  WalletConnectSessionRequest,
} from 'src/platform/walletConnect'
import { Reasons, RequestErrors } from 'src/walletConnect/consts'
import type { Question } from 'src/walletConnect/questions'

export const initialiseClient = createAction('WALLETCONNECT/INITIALISE_CLIENT')
export const clientInitialised = createAction('WALLETCONNECT/CLIENT_INITIALISED')

export const initialisePairing = createAction(
  'WALLETCONNECT/INITIALISE_PAIRING',
  (uri: string, origin: WalletConnectPairingOrigin) => ({ payload: { uri, origin } })
)

/** The link can't be used, or nobody can be reached. */
export const pairingFailed = createAction('WALLETCONNECT/PAIRING_FAILED')

export const removeExpiredSessions = createAction(
  'WALLETCONNECT/REMOVE_EXPIRED_SESSIONS',
  (dateInSeconds: number) => ({ payload: { dateInSeconds } })
)

// What the user answers

export const acceptSession = createAction(
  'WALLETCONNECT/ACCEPT_SESSION',
  (session: WalletConnectSessionProposal, approvedNamespaces: Namespaces) => ({
    payload: { session, approvedNamespaces },
  })
)

export const denySession = createAction(
  'WALLETCONNECT/DENY_SESSION',
  (session: WalletConnectSessionProposal, reason: Reason) => ({ payload: { session, reason } })
)

export const closeSession = createAction(
  'WALLETCONNECT/CLOSE_SESSION',
  (session: WalletConnectSession) => ({ payload: { session } })
)

/** @param preparedTransaction the one that was shown. */
export const acceptRequest = createAction(
  'WALLETCONNECT/ACCEPT_REQUEST',
  (
    request: WalletConnectSessionRequest,
    preparedTransaction?: SerializablePreparedTransaction
  ) => ({
    payload: { request, preparedTransaction },
  })
)

export const denyRequest = createAction(
  'WALLETCONNECT/DENY_REQUEST',
  (request: WalletConnectSessionRequest, reason: Reason) => ({ payload: { request, reason } })
)

/** The answer that refuses a dapp's question of either kind. */
export const refusal = (question: Question, reason: keyof typeof RequestErrors) =>
  'topic' in question
    ? denyRequest(question, RequestErrors[reason])
    : denySession(question, Reasons.USER_REJECTED)

/** What the dapp is about to hear. */
export const requestAnswered = createAction(
  'WALLETCONNECT/REQUEST_ANSWERED',
  (request: WalletConnectSessionRequest, answer: RequestAnswer) => ({
    payload: { request, answer },
  })
)

/** The dapp has the answer, and was still waiting for it. */
export const answerHeard = createAction(
  'WALLETCONNECT/ANSWER_HEARD',
  (request: WalletConnectSessionRequest) => ({ payload: { request } })
)

// What the client tells

export const sessionProposal = createAction(
  'WALLETCONNECT/SESSION_PROPOSAL',
  (session: WalletConnectSessionProposal) => ({ payload: { session } })
)

export const sessionCreated = createAction(
  'WALLETCONNECT/SESSION_CREATED',
  (session: WalletConnectSession) => ({ payload: { session } })
)

export const sessionExtended = createAction(
  'WALLETCONNECT/SESSION_EXTENDED',
  (session: { topic: string; expiry: number }) => ({ payload: { session } })
)

export const sessionDeleted = createAction(
  'WALLETCONNECT/SESSION_DELETED',
  (session: { id: number; topic: string }) => ({ payload: { session } })
)

export const sessionPayload = createAction(
  'WALLETCONNECT/SESSION_PAYLOAD',
  (request: WalletConnectSessionRequest) => ({ payload: { request } })
)

// What the wallet doesn't send yet. Nothing changes by it.

export const closePendingSession = createAction('WALLETCONNECT/CLOSE_PENDING_SESSION')
export const requestFulfilled = createAction('WALLETCONNECT/REQUEST_FULFILLED')
export const clientDestroyed = createAction('WALLETCONNECT/CLIENT_DESTROYED')

export const showRequestDetails = createAction(
  'WALLETCONNECT/SHOW_REQUEST_DETAILS',
  (request: WalletConnectSessionRequest, infoString: string) => ({
    payload: { request, infoString },
  })
)
