import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WalletConnectEvents } from 'src/analytics/Events'
import type { WalletConnectSession } from 'src/platform/walletConnect'
import { SentryTransactionHub } from 'src/sentry/SentryTransactionHub'
import { SentryTransaction } from 'src/sentry/SentryTransactions'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { withTimeout } from 'src/utils/waiting'
import {
  type acceptSession,
  type closeSession,
  type denySession,
  sessionCreated,
} from 'src/walletConnect/actions'
import { sessionProperties } from 'src/walletConnect/analytics'
import { clientRef, getClient } from 'src/walletConnect/client'
import { Reasons } from 'src/walletConnect/consts'
import { tryUntilSent } from 'src/walletConnect/deliver'
import { isExpired } from 'src/walletConnect/questions'
import { answer, isAnswering, storeAnswer } from 'src/walletConnect/queueSaga'
import { sessionsSelector } from 'src/walletConnect/selectors'
import { showWalletConnectionSuccessMessage } from 'src/walletConnect/successMessage'
import { withSoundMetadata } from 'src/walletConnect/withSoundMetadata'
import { all, call, delay, put, select, spawn } from 'typed-redux-saga'

const TAG = 'WalletConnect/saga'

// In ms.
const SESSION_TIMEOUT = 10_000
const SESSION_POLL_INTERVAL = 500
const SWEEP_INTERVAL = 5000
/** As long as a proposal lasts. */
const SWEEP_FOR = 5 * 60_000

function logFailure(step: string, thrown: unknown) {
  const error = ensureError(thrown).message
  Logger.debug(`${TAG}@${step}`, error)
  return { error }
}

export const acceptSessionSaga = ({ payload }: ReturnType<typeof acceptSession>) =>
  answer(payload.session, function* () {
    const { session: proposal, approvedNamespaces } = payload
    const properties = yield* select(sessionProperties, proposal)
    AppAnalytics.track(WalletConnectEvents.wc_session_approve_start, properties)
    try {
      yield* call(getClient().approve, proposal, approvedNamespaces)
      AppAnalytics.track(WalletConnectEvents.wc_session_approve_success, properties)
      const { pairingTopic } = proposal.params
      const session = yield* call(withTimeout(SESSION_TIMEOUT, findSession, pairingTopic))
      if (!session) throw new Error('No corresponding session could not be found on the client')
      const peer = withSoundMetadata(session.peer)
      yield* put(sessionCreated({ ...session, peer, verifyContext: proposal.verifyContext }))
      yield* call(storeAnswer) // or the next start would end it as one that the user can't see
      yield* call(showWalletConnectionSuccessMessage, properties.dappName)
    } catch (error) {
      AppAnalytics.track(WalletConnectEvents.wc_session_approve_error, {
        ...properties,
        ...logFailure('acceptSession', error),
      })
      yield* put(showError(ErrorMessages.FETCH_FAILED))
      yield* spawn(sweepForAWhile)
    }
    SentryTransactionHub.finishTransaction(SentryTransaction.wallet_connect_connection)
  })

function* findSession(pairingTopic: string) {
  while (true) {
    const session = Object.values(getClient().activeSessions()).findLast(
      (each) => each.pairingTopic === pairingTopic
    )
    // A copy: the store freezes what it gets, and the SDK goes on using its own.
    if (session) return JSON.parse(JSON.stringify(session)) as WalletConnectSession
    yield* delay(SESSION_POLL_INTERVAL)
  }
}

export const denySessionSaga = ({ payload: { session, reason } }: ReturnType<typeof denySession>) =>
  answer(session, function* () {
    const properties = {
      ...(yield* select(sessionProperties, session)),
      rejectReason: reason.message,
    }
    AppAnalytics.track(WalletConnectEvents.wc_session_reject_start, properties)
    yield* spawn(function* () {
      try {
        yield* call(getClient().reject, session, reason)
        AppAnalytics.track(WalletConnectEvents.wc_session_reject_success, properties)
      } catch (error) {
        AppAnalytics.track(WalletConnectEvents.wc_session_reject_error, {
          ...properties,
          ...logFailure('denySession', error),
        })
        const isAwaited = () => !!clientRef.current && !isExpired(session)
        yield* call(tryUntilSent, isAwaited, () => getClient().reject(session, reason))
      }
    })
  })

export function* closeSessionSaga({ payload: { session } }: ReturnType<typeof closeSession>) {
  const properties = yield* select(sessionProperties, session)
  AppAnalytics.track(WalletConnectEvents.wc_session_remove_start, properties)
  try {
    yield* call(getClient().disconnect, session.topic, Reasons.USER_DISCONNECTED)
    AppAnalytics.track(WalletConnectEvents.wc_session_remove_success, properties)
  } catch (error) {
    AppAnalytics.track(WalletConnectEvents.wc_session_remove_error, {
      ...properties,
      ...logFailure('closeSession', error),
    })
    yield* spawn(sweepForAWhile)
  }
}

/** Ends the sessions that the client holds and the state doesn't: the user could never end them. */
export function* disconnectUnseenSessions() {
  const client = getClient()
  const seen = yield* select(sessionsSelector)
  yield* all(
    Object.keys(client.activeSessions())
      .filter((topic) => !seen.some((session) => session.topic === topic))
      .map((topic) =>
        call(() =>
          client
            .disconnect(topic, Reasons.USER_DISCONNECTED)
            .catch((error) => logFailure('disconnectUnseenSessions', error))
        )
      )
  )
}

/** For a session that may yet appear, or couldn't be ended. */
function* sweepForAWhile() {
  for (let waited = 0; waited < SWEEP_FOR; waited += SWEEP_INTERVAL) {
    yield* delay(SWEEP_INTERVAL)
    // A session that is just being approved is not yet in the state.
    if (clientRef.current && !isAnswering()) yield* call(disconnectUnseenSessions)
  }
}
