import type { RequestAnswer, WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { Logger } from 'src/utils/Logger'
import { answerHeard } from 'src/walletConnect/actions'
import { clientRef, getClient } from 'src/walletConnect/client'
import { call, delay, put } from 'typed-redux-saga'

// In ms. No dapp waits for longer.
const RETRY_PAUSE = 3000
const RETRY_FOR = 15 * 60_000

/** Gives a dapp its answer. One that comes after the request's end is not heard. */
export function* respond(request: WalletConnectSessionRequest, answer: RequestAnswer) {
  yield* call(getClient().respond, request, answer)
  const { expiryTimestamp = Infinity } = request.params.request
  if (Date.now() / 1000 < expiryTimestamp) yield* put(answerHeard(request))
}

/** Tries again and again, as long as the session lasts: a dapp without its answer would ask anew. */
export function* deliver(request: WalletConnectSessionRequest, answer: RequestAnswer) {
  for (const end = Date.now() + RETRY_FOR; Date.now() < end; yield* delay(RETRY_PAUSE)) {
    if (!clientRef.current?.activeSessions()[request.topic]) return
    try {
      return yield* call(respond, request, answer)
    } catch (error) {
      Logger.debug('WalletConnect/deliver', 'Could not answer a dapp', error)
    }
  }
}
