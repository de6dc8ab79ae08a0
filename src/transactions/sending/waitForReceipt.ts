import type { TransactionEnd, TransactionOutcome } from 'src/transactions/sending/outcome'
import {
  outgoingTransactionSelector,
  outgoingTransactionsSelector,
} from 'src/transactions/sending/outgoing'
import { transactionEnded, transactionTaken } from 'src/transactions/slice'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { growingPause, withTimeout } from 'src/utils/waiting'
import type { NetworkId } from 'src/web3/networks'
import { call, delay, put, race, type SagaGenerator, select, take } from 'typed-redux-saga'
import type { Hex } from 'viem'

const TAG = 'transactions/waitForReceipt'

/** How long a wait lasts, in ms, unless its caller says otherwise. */
const RECEIPT_TIMEOUT = 60_000

/**
 * Waits until a transaction's outcome is known or the time is up. It never throws. What each outcome means
 * stands in `outcome.ts`; what a feature makes of it:
 *
 * - "success": the money has moved.
 * - "failed": it hasn't and never will. Only now may a feature say so and offer the payment again.
 * - "pending": the feature says neither that it is done nor that it failed, doesn't offer it again, and lets
 *   the user go on. The watcher finishes the standby record.
 *
 * A feature that takes one request at a time must be free for the next one while it waits here.
 */
export function* waitForReceipt(
  networkId: NetworkId,
  hash: string,
  timeout = RECEIPT_TIMEOUT
): SagaGenerator<TransactionOutcome> {
  const known = yield* call(withTimeout(timeout, waitUntilSettled, networkId, hash))
  return known ?? { status: 'pending' }
}

/** Waits until a node has the transaction, and then gives true; false when it has failed or will. */
export function* waitUntilOut(networkId: NetworkId, hash: string): SagaGenerator<boolean> {
  const { outcome } = yield* race({
    outcome: call(waitUntilSettled, networkId, hash),
    isTaken: call(waitUntilTaken, hash),
  })
  return (outcome as TransactionOutcome | undefined)?.status !== 'failed'
}

function* waitUntilTaken(hash: string) {
  while (!(yield* select(outgoingTransactionSelector, hash))?.wasTaken)
    yield* take(transactionTaken)
}

async function loadReader(networkId: NetworkId, hash: Hex) {
  return (await import('src/transactions/sending/outcome')).outcomeReader(networkId, hash)
}

type KnownOutcome = Exclude<TransactionOutcome, { status: 'pending' }>

export const endOf = (outcome: KnownOutcome): TransactionEnd =>
  outcome.status === 'failed' ? outcome.reason : outcome.status

/**
 * The same without an end: for what must not go on before the transaction is made or never will be. The state
 * knows first, for whoever waited may begin the next payment at once.
 */
export function* waitUntilSettled(networkId: NetworkId, hash: string): SagaGenerator<KnownOutcome> {
  let read: Awaited<ReturnType<typeof loadReader>> | undefined
  // A fast chain is answered at once, and what is stuck costs few requests.
  const pause = growingPause(250, 10_000, 1.3)
  while (true) {
    try {
      const outgoing = yield* select(outgoingTransactionsSelector, networkId)
      read ??= yield* call(loadReader, networkId, hash as Hex)
      const outcome = yield* call(read, outgoing)
      if (outcome.status !== 'pending') {
        yield* put(transactionEnded(hash, endOf(outcome)))
        return outcome
      }
    } catch (error) {
      Logger.debug(TAG, `No news of transaction ${hash}`, ensureError(error).message)
    }
    yield* delay(pause.next())
  }
}
