import type { RequestAnswer, WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { waitForReceipt, waitUntilOut } from 'src/transactions/sending/waitForReceipt'
import { Logger } from 'src/utils/Logger'
import { answerHeard, requestAnswered } from 'src/walletConnect/actions'
import { clientRef, getClient } from 'src/walletConnect/client'
import { SERVER_ERROR, SupportedActions } from 'src/walletConnect/consts'
import { unheardPaymentSelector } from 'src/walletConnect/selectors'
import { walletConnectChainIdToNetworkId } from 'src/web3/networkConfig'
import { call, delay, put, type SagaGenerator, select } from 'typed-redux-saga'

// In ms. No dapp waits for longer.
const RETRY_PAUSE = 3000
const RETRY_FOR = 15 * 60_000
/** In ms. What no node can tell by then may yet be made, and the dapp hears of it when that is clear. */
const LONGEST_LOOK = 10_000

/** The request's network when it asks for a payment. */
function paysOn({ params: { chainId, request } }: WalletConnectSessionRequest) {
  const isPayment = request.method === SupportedActions.eth_sendTransaction
  return isPayment ? walletConnectChainIdToNetworkId[chainId] : undefined
}

/** The hash of the same payment that the dapp has asked for before, unless that was never made or did nothing. */
export function* findEarlierPayment(
  request: WalletConnectSessionRequest
): SagaGenerator<string | undefined> {
  const networkId = paysOn(request)
  const hash = networkId && (yield* select(unheardPaymentSelector, request))
  if (!hash) return undefined
  const { status } = yield* call(waitForReceipt, networkId, hash, LONGEST_LOOK)
  return status === 'failed' ? undefined : hash
}

/** Gives a dapp its answer. A result that comes after the request's end is not heard. */
export function* respond(request: WalletConnectSessionRequest, answer: RequestAnswer) {
  yield* call(getClient().respond, request, answer)
  const { expiryTimestamp = Infinity } = request.params.request
  const isHeard = 'result' in answer && Date.now() / 1000 < expiryTimestamp
  if (isHeard) yield* put(answerHeard(request))
}

/** A dapp takes a payment's hash for "paid", so it gets that only once the payment is out. */
function* whenItIsTrue(request: WalletConnectSessionRequest, answer: RequestAnswer) {
  const networkId = paysOn(request)
  if (!networkId || !('result' in answer)) return answer
  if (yield* call(waitUntilOut, networkId, answer.result)) return answer
  const failure = { error: { code: SERVER_ERROR, message: 'The payment was not made' } }
  yield* put(requestAnswered(request, failure))
  return failure
}

/** Gives the answer as soon as it is true, as long as the session lasts. */
export function* deliver(request: WalletConnectSessionRequest, given: RequestAnswer) {
  const answer = yield* call(whenItIsTrue, request, given)
  const isAwaited = () => !!clientRef.current?.activeSessions()[request.topic]
  yield* call(tryUntilSent, isAwaited, () => respond(request, answer))
}

/** A dapp without its answer would ask anew, or wait until its question expires. */
export function* tryUntilSent(isAwaited: () => boolean, send: () => unknown) {
  for (const end = Date.now() + RETRY_FOR; Date.now() < end; yield* delay(RETRY_PAUSE)) {
    if (!isAwaited()) return
    try {
      yield* call(send)
      return
    } catch (error) {
      Logger.debug('WalletConnect/deliver', 'Could not answer a dapp', error)
    }
  }
}
