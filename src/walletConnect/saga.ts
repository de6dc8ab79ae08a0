import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import {
  acceptRequest,
  acceptSession,
  clientInitialised,
  closeSession,
  denyRequest,
  denySession,
  initialiseClient,
  initialisePairing,
  sessionDeleted,
  sessionPayload,
  sessionProposal,
} from 'src/walletConnect/actions'
import { selectHasPendingState, sessionsSelector } from 'src/walletConnect/selectors'
import { call, put, select, spawn, take, takeEvery, takeLeading } from 'typed-redux-saga'

const client = () => import('src/walletConnect/clientSaga')
const pairing = () => import('src/walletConnect/pairingSaga')
const queue = () => import('src/walletConnect/queueSaga')
const requests = () => import('src/walletConnect/requestSaga')
const sessions = () => import('src/walletConnect/sessionSaga')

/** A wallet without connections loads nothing of them. */
function* checkPersistedState() {
  if ((yield* select(selectHasPendingState)) || (yield* select(sessionsSelector)).length > 0) {
    yield* put(initialiseClient())
    yield* take(clientInitialised)
  }
  if (yield* select(selectHasPendingState)) yield* call(lazily(queue, 'handlePendingState'))
}

export function* walletConnectSaga() {
  yield* takeLeading(initialiseClient, safely(lazily(client, 'runClient')))
  yield* takeEvery(initialisePairing, safely(lazily(pairing, 'handleInitialisePairing')))
  yield* takeEvery(closeSession, safely(lazily(sessions, 'closeSessionSaga')))
  yield* takeEvery([sessionProposal, sessionPayload], safely(lazily(queue, 'handlePendingState')))
  yield* takeEvery(acceptSession, safely(lazily(sessions, 'acceptSessionSaga')))
  yield* takeEvery(denySession, safely(lazily(sessions, 'denySessionSaga')))
  yield* takeEvery(acceptRequest, safely(lazily(requests, 'acceptRequestSaga')))
  yield* takeEvery(denyRequest, safely(lazily(requests, 'denyRequestSaga')))
  yield* takeEvery([sessionDeleted, closeSession], safely(lazily(queue, 'handleEndedSession')))
  yield* spawn(safely(checkPersistedState))
}
