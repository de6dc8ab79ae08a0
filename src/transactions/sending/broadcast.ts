import { isRecent } from 'src/transactions/sending/isRecent'
import { type Answer, isCounted, isKnown, offer, offerAgain } from 'src/transactions/sending/offer'
import {
  beingSent,
  lineSelector,
  outgoingTransactionSelector,
} from 'src/transactions/sending/outgoing'
import { waitUntilSettled } from 'src/transactions/sending/waitForReceipt'
import { transactionTaken } from 'src/transactions/slice'
import type { OutgoingTransaction } from 'src/transactions/types'
import { growingPause, withTimeout } from 'src/utils/waiting'
import type { NetworkId } from 'src/web3/networks'
import { call, delay, put, type SagaGenerator, select } from 'typed-redux-saga'

/** In ms. So long a send waits for a clear answer; then the watcher takes over. */
const BROADCAST_TIMEOUT = 30_000
const newPause = () => growingPause(500, 4000)
/**
 * A gateway may have passed the bytes to two nodes, and the second refuses what the first has taken. So
 * often, over some 20 seconds, the hash must be unknown before a refusal is believed: nodes lag by 15.
 */
const DENIALS = 9

/**
 * Makes sure that a node has each of the transactions, or another with its nonce: what is lacking is sent once
 * more, the way it went. It ends where that fails, and gives that one, for a node that gets a later one first
 * may keep it to itself, and make it long after everybody has forgotten it.
 */
function* bringOut(transactions: OutgoingTransaction[], isStillWanted = () => true) {
  for (const transaction of transactions) {
    if (yield* call(isKnown, transaction)) continue
    // An app in the background may get the answer days later.
    if (!isStillWanted()) return transaction
    const { status } = yield* call(offerAgain, transaction)
    if (status === 'taken' || status === 'nonce used') continue
    if (!(yield* call(isCounted, transaction))) return transaction
  }
  return undefined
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
    const { signedAt } = last
    const isOut = !isRecent(signedAt) && (yield* call(isKnown, last))
    if (isOut || isRecent(signedAt)) {
      yield* call(bringOut, [...line, last], () => isOut || isRecent(signedAt))
      return
    }
  }
}

function* offerUntilClear(transaction: OutgoingTransaction): SagaGenerator<Answer> {
  let first: Answer | undefined
  let denials = 0
  const pause = newPause()
  while (true) {
    const line = yield* select(lineSelector, transaction.networkId)
    const unsent = line.filter((each) => each.nonce < transaction.nonce && !each.wasTaken)
    if (first?.status !== 'refused') {
      const obstacle = yield* call(bringOut, unsent)
      if (!obstacle) {
        const answer = yield* call(first ? offerAgain : offer, transaction)
        if (answer.status === 'taken') return answer
        if (answer.status === 'nonce used') {
          return yield* call(awaitOwnerOfNonce, transaction, answer)
        }
        // After a try without an answer a node may hold this payment, so a later refusal proves nothing.
        first ??= answer
      } else if (!first && (yield* select(outgoingTransactionSelector, obstacle.hash))?.isRefused) {
        // Nobody can tell how long it would have to wait, and it hasn't left yet.
        return { status: 'refused', words: 'The payment before this one was refused' }
      }
    }
    const isOut = yield* call(isKnown, transaction)
    if (isOut) return { status: 'taken' }
    if (first?.status === 'refused' && isOut === false && ++denials === DENIALS) return first
    yield* delay(pause.next())
  }
}

/** Only the transaction that was mined with the nonce tells whether this one was refused or made. */
function* awaitOwnerOfNonce(
  { networkId, hash }: OutgoingTransaction,
  { words }: Answer
): SagaGenerator<Answer> {
  const outcome = yield* call(waitUntilSettled, networkId, hash)
  if (!('receipt' in outcome)) return { status: 'refused', words }
  yield* put(transactionTaken(hash))
  return { status: 'taken' }
}

/**
 * Brings a signed transaction to the network, again and again if need be: the same bytes can't pay twice.
 * When it was refused, it is not out.
 */
export function* broadcast(transaction: OutgoingTransaction): SagaGenerator<Answer> {
  const answer = yield* call(withTimeout(BROADCAST_TIMEOUT, offerUntilClear, transaction))
  return answer ?? { status: 'unclear' }
}
