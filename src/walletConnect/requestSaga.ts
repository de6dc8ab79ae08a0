import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { WalletConnectEvents } from 'src/analytics/Events'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import type { acceptRequest, denyRequest } from 'src/walletConnect/actions'
import { getDefaultRequestTrackedProperties, sessionProperties } from 'src/walletConnect/analytics'
import { getClient } from 'src/walletConnect/client'
import { SupportedActions } from 'src/walletConnect/consts'
import { answer } from 'src/walletConnect/queueSaga'
import { handleRequest } from 'src/walletConnect/request'
import { deliverHash, noteTransaction } from 'src/walletConnect/sentTransactions'
import { showWalletConnectionSuccessMessage } from 'src/walletConnect/successMessage'
import { withSoundMetadata } from 'src/walletConnect/withSoundMetadata'
import { call, put, select, spawn } from 'typed-redux-saga'

const SERVER_ERROR = -32000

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
    const properties = yield* call(propertiesOf, request)
    if (!properties) return
    const { respond } = getClient()
    const report = (thrown: unknown) => {
      const error = ensureError(thrown).message
      Logger.debug('WalletConnect/saga@acceptRequest', error)
      AppAnalytics.track(WalletConnectEvents.wc_request_accept_error, { ...properties, error })
      return error
    }

    AppAnalytics.track(WalletConnectEvents.wc_request_accept_start, properties)
    let result: string | undefined
    try {
      result = yield* call(handleRequest, request.params, preparedTransaction, (hash: string) =>
        noteTransaction(request, hash)
      )
      yield* call(respond, request, { result })
      AppAnalytics.track(WalletConnectEvents.wc_request_accept_success, properties)
      yield* call(showWalletConnectionSuccessMessage, properties.dappName)
    } catch (thrown) {
      const error = { code: SERVER_ERROR, message: report(thrown) }
      if (result && request.params.request.method === SupportedActions.eth_sendTransaction) {
        yield* spawn(deliverHash, request, result)
        return
      }
      try {
        yield* call(respond, request, { error })
      } catch (unsent) {
        report(unsent)
        yield* put(showError(ErrorMessages.FETCH_FAILED)) // the dapp can't tell the user
      }
    }
  })

export const denyRequestSaga = ({ payload: { request, reason } }: ReturnType<typeof denyRequest>) =>
  answer(request, function* () {
    const ofRequest = yield* call(propertiesOf, request)
    if (!ofRequest) return
    const properties = { ...ofRequest, denyReason: reason.message }
    AppAnalytics.track(WalletConnectEvents.wc_request_deny_start, properties)
    try {
      yield* call(getClient().respond, request, { error: reason })
      AppAnalytics.track(WalletConnectEvents.wc_request_deny_success, properties)
    } catch (thrown) {
      const error = ensureError(thrown).message
      Logger.debug('WalletConnect/saga@denyRequest', error)
      AppAnalytics.track(WalletConnectEvents.wc_request_deny_error, { ...properties, error })
    }
  })
