import { publicClient } from 'src/chain/clients'
import { keyValueStore } from 'src/platform/keyValueStore'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { isTransactionKnown } from 'src/transactions/broadcast'
import { outgoingTransactionSelector } from 'src/transactions/outgoing'
import { Logger } from 'src/utils/Logger'
import { clientRef } from 'src/walletConnect/client'
import { SupportedActions } from 'src/walletConnect/consts'
import { requestKey } from 'src/walletConnect/requestParams'
import { walletConnectChainIdToNetwork } from 'src/web3/networkConfig'
import { call, delay, select } from 'typed-redux-saga'
import type { Hex } from 'viem'

// A request that the dapp has no answer to comes again after a restart. If its transaction went out
// before, the dapp must get that hash, and the user must not be asked to pay once more.

const TAG = 'WalletConnect/sentTransactions'
const STORAGE_KEY = 'walletConnect:sentTransactions'
const KEPT = 20

// In ms. No dapp waits for longer.
const RETRY_PAUSE = 3000
const RETRY_FOR = 15 * 60_000

/** The key of each request with its hash, the newest first. */
const read = async (): Promise<[string, Hex][]> =>
  JSON.parse((await keyValueStore.get(STORAGE_KEY)) ?? '[]')

export async function noteTransaction(request: WalletConnectSessionRequest, hash: string) {
  try {
    const notes = [[requestKey(request), hash], ...(await read())].slice(0, KEPT)
    await keyValueStore.set(STORAGE_KEY, JSON.stringify(notes))
  } catch (error) {
    Logger.warn(TAG, 'Could not note a transaction', error)
  }
}

/** The hash of the transaction that has gone out for this request. */
export function* findSentTransaction(request: WalletConnectSessionRequest) {
  const network = walletConnectChainIdToNetwork[request.params.chainId]
  if (!network || request.params.request.method !== SupportedActions.eth_sendTransaction) return
  const notes = yield* call(() => read().catch(() => []))
  const hash = notes.find(([key]) => key === requestKey(request))?.[1]
  if (!hash) return
  // It is noted before it leaves, and a node may have refused it after that.
  const isOut =
    (yield* select(outgoingTransactionSelector, hash)) ||
    (yield* call(isTransactionKnown, publicClient[network], hash)) !== false
  return isOut ? hash : undefined
}

/** Tries again and again, as long as the session lasts. */
export function* deliverHash(request: WalletConnectSessionRequest, hash: string) {
  for (const end = Date.now() + RETRY_FOR; Date.now() < end; yield* delay(RETRY_PAUSE)) {
    const client = clientRef.current
    if (!client?.activeSessions()[request.topic]) return
    try {
      return yield* call(client.respond, request, { result: hash })
    } catch (error) {
      Logger.debug(TAG, 'Could not tell the dapp of its transaction', error)
    }
  }
}
