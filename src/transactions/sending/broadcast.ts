import { getTransport } from 'src/chain/clients'
import { isRecent } from 'src/transactions/sending/isRecent'
import { outcomeReader } from 'src/transactions/sending/outcome'
import {
  beingSent,
  lineSelector,
  outgoingTransactionsSelector,
} from 'src/transactions/sending/outgoing'
import { transactionTaken } from 'src/transactions/slice'
import type { OutgoingTransaction } from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { withTimeout } from 'src/utils/waiting'
import { networkConfig } from 'src/web3/networkConfig'
import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { call, delay, put, type SagaGenerator, select } from 'typed-redux-saga'
import {
  BaseError,
  type Client,
  createClient,
  type Hex,
  keccak256,
  RpcRequestError,
  TransactionNotFoundError,
} from 'viem'
import { getTransaction, sendRawTransaction } from 'viem/actions'

const TAG = 'transactions/broadcast'

/** In ms. So long a send waits for a clear answer; then the watcher takes over. */
const BROADCAST_TIMEOUT = 30_000
const FIRST_PAUSE = 500
const LONGEST_PAUSE = 4000
/**
 * A gateway may have passed the bytes to two nodes, and the second refuses what the first has taken. So
 * often, over some 20 seconds, the hash must be unknown before a refusal is believed: nodes lag by 15.
 */
const DENIALS = 8

// Each kind of node has its own words.
const ALREADY_KNOWN = /already ?(known|imported)|\bknown transaction/i
/** Of a transaction that came too late, but also of one that is mined. */
const NONCE_USED = /nonce too low|nonce has already been used|old ?nonce/i
/** What is said of the transaction itself. Any other error is about the way to the node. */
const VERDICTS = [
  NONCE_USED,
  /nonce too high/i,
  /insufficient ?(funds|balance)/i,
  /underpriced|fee ?too ?low|base fee|fee cap|fee per gas|gas price|fee.currency|configured cap/i,
  /intrinsic gas|gas limit|floor data gas/i,
  /invalid (sender|chain id)|oversized data/i,
]

type Answer =
  | { status: 'taken' }
  /** It is not out. The verdict is in the node's words. */
  | { status: 'refused'; verdict: string }
  /** A node may have it or not. */
  | { status: 'unclear' }

/** One try. Without `isTaken` and without a verdict, a node may have the bytes or not. */
async function offer(client: Client, bytes: Hex): Promise<{ isTaken: boolean; verdict?: string }> {
  const hash = keccak256(bytes)
  try {
    // Something on the way may answer in the node's place.
    return {
      isTaken: (await sendRawTransaction(client, { serializedTransaction: bytes })) === hash,
    }
  } catch (error) {
    // The whole error quotes the request, and whoever reads those bytes can send them.
    const words = (
      (error instanceof BaseError && (error.details || error.shortMessage)) ||
      ensureError(error).message
    ).replaceAll(bytes.slice(2), '')
    Logger.warn(TAG, `Transaction ${hash} was answered with an error`, words)
    const isFromNode =
      error instanceof BaseError && error.walk((cause) => cause instanceof RpcRequestError) !== null
    return {
      isTaken: isFromNode && ALREADY_KNOWN.test(words),
      verdict: isFromNode && VERDICTS.some((verdict) => verdict.test(words)) ? words : undefined,
    }
  }
}

/** Whether a node holds the transaction, mined or waiting. Undefined when none answers. */
export async function isTransactionKnown(client: Client, hash: Hex): Promise<boolean | undefined> {
  try {
    return (await getTransaction(client, { hash })).hash === hash || undefined
  } catch (error) {
    return error instanceof TransactionNotFoundError ? false : undefined
  }
}

/** For the way that the transaction went. */
function clientOf({ networkId, isGasSubsidized }: OutgoingTransaction) {
  const chain = networkConfig.evmChain[networkIdToNetwork[networkId]]
  return createClient({ chain, transport: getTransport({ chain, useApp: isGasSubsidized }) })
}

/**
 * Makes sure that a node has each of the transactions, or has used its nonce: what is lacking is sent once
 * more, the way it went. It ends where that fails, for a node that gets a later one first may keep it to
 * itself, and make it long after everybody has forgotten it.
 */
function* bringOut(transactions: OutgoingTransaction[], isStillWanted = () => true) {
  for (const transaction of transactions) {
    const { hash, bytes, wasTaken } = transaction
    const client = clientOf(transaction)
    const isKnown = yield* call(isTransactionKnown, client, hash)
    // An app in the background may get the answer days later.
    if (!isKnown && !isStillWanted()) return false
    const { isTaken, verdict } = isKnown ? { isTaken: true } : yield* call(offer, client, bytes)
    if (isTaken && !wasTaken) yield* put(transactionTaken(hash))
    if (!isTaken && !(verdict && NONCE_USED.test(verdict))) return false
  }
  return true
}

/**
 * Sends again what nodes lack of a network's transactions, in the order of their nonces. That ends ten minutes
 * after a transaction was signed: nobody expects the payment any more, and it may have been made in another
 * way. But one that is out, or may yet be sent, brings along all those before it, or it would wait for their
 * nonces for good.
 */
export function* sendAgain(networkId: NetworkId) {
  const line = yield* select(lineSelector, networkId)
  const underWay = line.findIndex(({ hash }) => beingSent.has(hash))
  if (underWay >= 0) line.length = underWay // it brings along those before it
  for (let last = line.pop(); last; last = line.pop()) {
    const { hash, signedAt } = last
    const isOut = !isRecent(signedAt) && (yield* call(isTransactionKnown, clientOf(last), hash))
    if (isOut || isRecent(signedAt)) {
      yield* call(bringOut, [...line, last], () => isOut || isRecent(signedAt))
      return
    }
  }
}

function* offerUntilClear(
  client: Client,
  transaction: OutgoingTransaction,
  mayBeOut: boolean
): SagaGenerator<Answer> {
  const { networkId, bytes, hash, nonce } = transaction
  let verdict: string | undefined
  let denials = 0
  for (let pause = FIRST_PAUSE; ; pause = Math.min(pause * 2, LONGEST_PAUSE)) {
    const line = yield* select(lineSelector, networkId)
    const unsent = line.filter((each) => each.nonce < nonce && !each.wasTaken)
    if (!verdict && (yield* call(bringOut, unsent))) {
      const answer = yield* call(offer, client, bytes)
      if (answer.isTaken) return { status: 'taken' }
      if (answer.verdict && NONCE_USED.test(answer.verdict)) {
        return yield* call(awaitOwnerOfNonce, transaction, answer.verdict)
      }
      // After a try without an answer a node may hold this payment, and refuse it because of that.
      verdict = mayBeOut ? undefined : answer.verdict
      mayBeOut = true
    }
    const isKnown = yield* call(isTransactionKnown, client, hash)
    if (isKnown) return { status: 'taken' }
    if (verdict && isKnown === false && ++denials === DENIALS) {
      return { status: 'refused', verdict }
    }
    yield* delay(pause)
  }
}

/** Only the transaction that was mined with the nonce tells whether this one was refused or made. */
function* awaitOwnerOfNonce(
  transaction: OutgoingTransaction,
  verdict: string
): SagaGenerator<Answer> {
  const read = outcomeReader(transaction.networkId, transaction.hash)
  const outgoing = yield* select(outgoingTransactionsSelector, transaction.networkId)
  const tryToRead = () => read(outgoing).catch(() => undefined)
  for (let pause = FIRST_PAUSE; ; pause = Math.min(pause * 2, LONGEST_PAUSE)) {
    const outcome = yield* call(tryToRead)
    if (outcome && outcome.status !== 'pending') {
      return 'receipt' in outcome ? { status: 'taken' } : { status: 'refused', verdict }
    }
    yield* delay(pause)
  }
}

/**
 * Brings a signed transaction to the network, again and again if need be: the same bytes can't pay twice.
 *
 * @param mayBeOut they were sent before, so a refusal alone proves nothing.
 */
export function* broadcast(
  client: Client,
  transaction: OutgoingTransaction,
  mayBeOut = false
): SagaGenerator<Answer> {
  const offer = withTimeout(BROADCAST_TIMEOUT, offerUntilClear, client, transaction, mayBeOut)
  const answer = yield* call(offer)
  return answer ?? { status: 'unclear' }
}
