import type { RequestAnswer, WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { Logger } from 'src/utils/Logger'
import { clientRef } from 'src/walletConnect/client'
import { call, delay } from 'typed-redux-saga'

// In ms. No dapp waits for longer.
const RETRY_PAUSE = 3000
const RETRY_FOR = 15 * 60_000

/** Tries again and again, as long as the session lasts: a dapp without its answer would ask anew. */
export function* deliver(request: WalletConnectSessionRequest, answer: RequestAnswer) {
  for (const end = Date.now() + RETRY_FOR; Date.now() < end; yield* delay(RETRY_PAUSE)) {
    const client = clientRef.current
    if (!client?.activeSessions()[request.topic]) return
    try {
      return yield* call(client.respond, request, answer)
    } catch (error) {
      Logger.debug('WalletConnect/deliver', 'Could not answer a dapp', error)
    }
  }
}
