import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WalletConnectEvents } from 'src/analytics/Events'
import type { RequestAnswer, WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { asPaymentInTurn } from 'src/transactions/sending/onePayment'
import { mayBeUnsentSelector } from 'src/transactions/sending/outgoing'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { type acceptRequest, type denyRequest, requestAnswered } from 'src/walletConnect/actions'
import { getDefaultRequestTrackedProperties, sessionProperties } from 'src/walletConnect/analytics'
import { getClient } from 'src/walletConnect/client'
import { RequestErrors, SERVER_ERROR, SupportedActions } from 'src/walletConnect/consts'
import { deliver, findEarlierPayment, respond } from 'src/walletConnect/deliver'
import { noteAllowed } from 'src/walletConnect/insistence'
import { answer, storeAnswer } from 'src/walletConnect/queueSaga'
import { handleRequest, RequestError } from 'src/walletConnect/request'
import { showWalletConnectionSuccessMessage } from 'src/walletConnect/successMessage'
import { withSoundMetadata } from 'src/walletConnect/withSoundMetadata'
import { call, put, select, spawn } from 'typed-redux-saga'

/** The events' properties of a request; nothing when there is no session to answer on. */
function* propertiesOf(request: WalletConnectSessionRequest) {
  const session = getClient().activeSessions()[request.topic]
  if (!session) {
    // No fault: a dapp may leave while its request is on the sheet.
    const text = `Unable to find WalletConnect session matching topic ${request.topic}`
    Logger.warn('WalletConnect/saga', text)
    return undefined
  }
  return {
    ...(yield* select(sessionProperties, { ...session, peer: withSoundMetadata(session.peer) })),
    ...getDefaultRequestTrackedProperties(request),
  }
}

export const acceptRequestSaga = ({ payload }: ReturnType<typeof acceptRequest>) =>
  answer(payload.request, function* () {
    const { request, preparedTransaction } = payload
    noteAllowed(request.topic)
    const isPayment = request.params.request.method === SupportedActions.eth_sendTransaction
    const properties = yield* call(propertiesOf, request)
    if (!properties) return
    const report = (thrown: unknown) => {
      const { message } = ensureError(thrown)
      Logger.debug('WalletConnect/saga@acceptRequest', message)
      AppAnalytics.track(WalletConnectEvents.wc_request_accept_error, {
        ...properties,
        error: message,
      })
      return thrown instanceof RequestError ? thrown.reason : { code: SERVER_ERROR, message }
    }

    AppAnalytics.track(WalletConnectEvents.wc_request_accept_start, properties)
    let given: RequestAnswer
    try {
      const earlier = yield* call(findEarlierPayment, request)
      const carryOut = isPayment ? asPaymentInTurn(handleRequest) : handleRequest
      given = { result: earlier ?? (yield* call(carryOut, request, preparedTransaction)) }
    } catch (thrown) {
      given = { error: report(thrown) }
      if (given.error === RequestErrors.EXPIRED) {
        yield* put(showError(ErrorMessages.DAPP_REQUEST_EXPIRED))
      }
    }
    yield* put(requestAnswered(request, given))
    yield* call(storeAnswer)
    if (isPayment && 'result' in given && (yield* select(mayBeUnsentSelector, given.result))) {
      yield* spawn(deliver, request, given)
      return
    }
    try {
      yield* call(respond, request, given)
      if ('error' in given) return
      AppAnalytics.track(WalletConnectEvents.wc_request_accept_success, properties)
      yield* call(showWalletConnectionSuccessMessage, properties.dappName)
    } catch (unsent) {
      report(unsent)
      yield* spawn(deliver, request, given)
      const isPaid = isPayment && 'result' in given
      if (!isPaid) yield* put(showError(ErrorMessages.FETCH_FAILED)) // the dapp can't tell the user
    }
  })

export const denyRequestSaga = ({ payload: { request, reason } }: ReturnType<typeof denyRequest>) =>
  answer(request, function* () {
    const ofRequest = yield* call(propertiesOf, request)
    if (!ofRequest) return
    const properties = { ...ofRequest, denyReason: reason.message }
    AppAnalytics.track(WalletConnectEvents.wc_request_deny_start, properties)
    yield* spawn(function* () {
      try {
        yield* call(respond, request, { error: reason })
        AppAnalytics.track(WalletConnectEvents.wc_request_deny_success, properties)
      } catch (thrown) {
        const error = ensureError(thrown).message
        Logger.debug('WalletConnect/saga@denyRequest', error)
        AppAnalytics.track(WalletConnectEvents.wc_request_deny_error, { ...properties, error })
        yield* call(deliver, request, { error: reason })
      }
    })
  })
