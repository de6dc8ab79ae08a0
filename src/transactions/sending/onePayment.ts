import { randomUUID } from 'src/platform/random'
import { paymentBegan, paymentEnded, transactionSigned } from 'src/transactions/slice'
import { call, delay, fork, put, race, take } from 'typed-redux-saga'

/** In ms: until a node has taken the transaction, or not, and then the usual wait for its receipt. */
export const LONGEST_PAYMENT = 90_000

/**
 * For each workflow by which the user pays. One payment runs at a time, from wherever it was started: until
 * this one's outcome or the end of its wait is there, every button that pays is off (`PayButton`). So whoever
 * goes back from a payment that hangs can't make it twice.
 */
export const asPayment = <Args extends unknown[], Result>(worker: (...args: Args) => Result) =>
  function* (...args: Args) {
    const id = randomUUID()
    yield* put(paymentBegan(id))
    const limit = yield* fork(endAfterWait, id)
    try {
      return yield* call(worker, ...args)
    } finally {
      limit.cancel()
      yield* put(paymentEnded(id))
    }
  }

/** Some workflows wait for as long as their transaction may be mined, which must not hold up all others. */
function* endAfterWait(id: string) {
  yield* take(transactionSigned)
  while ((yield* race({ next: take(transactionSigned), end: delay(LONGEST_PAYMENT) })).next) {}
  yield* put(paymentEnded(id))
}
