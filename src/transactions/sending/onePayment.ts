import type { Action } from '@reduxjs/toolkit'
import { openScreens } from 'src/navigator/NavigationService'
import { randomUUID } from 'src/platform/random'
import type { StoreState } from 'src/store/StoreState'
import { renewBalances } from 'src/tokens/saga'
import { paymentBegan, paymentEnded, transactionSigned } from 'src/transactions/slice'
import { safely } from 'src/utils/safely'
import { call, delay, fork, put, race, select, spawn, take } from 'typed-redux-saga'

// One payment runs at a time, from wherever it was started: until its outcome or the end of its wait is there, no
// other begins. So whoever goes back from a payment that hangs can't make it twice. Each workflow that pays is
// one of these two. The reviews show it: their buttons are off meanwhile (`useRenewal`). They come on again with the
// balances that the payment has left: who takes "MAX" at once would else pay fees for what can't be paid.

/** In ms: until a node has taken the transaction, or not, and then the usual wait for its receipt. */
export const LONGEST_PAYMENT = 90_000

/** @param cancel ends an order that comes while another payment runs, as if the user had taken it back */
export const asPayment = <Args extends unknown[]>(
  worker: (...args: Args) => unknown,
  cancel: (...args: NoInfer<Args>) => Action
) =>
  function* (...args: Args) {
    const id = randomUUID()
    if (yield* begin(id, openScreens().at(-1)?.key)) yield* carryOut(id, worker, ...args)
    else yield* put(cancel(...args))
  }

/** For what nobody would order again: it waits until no other payment runs. */
export const asPaymentInTurn = <Args extends unknown[], Result>(
  worker: (...args: Args) => Result
) =>
  function* (...args: Args) {
    const id = randomUUID()
    const screen = openScreens().at(-1)?.key
    while (!(yield* begin(id, screen))) yield* take(paymentEnded)
    return yield* carryOut(id, worker, ...args)
  }

/** The reducer lets only the first one in, so two at the same moment can't both begin. */
function* begin(id: string, screen?: string) {
  yield* put(paymentBegan(id, screen))
  return (yield* select((state) => state.transactions.paymentUnderWay))?.id === id
}

function* carryOut<Args extends unknown[], Result>(
  id: string,
  worker: (...args: Args) => Result,
  ...args: Args
) {
  const limit = yield* fork(endAfterWait, id)
  const minedBefore = yield* select(minedNoncesSelector)
  try {
    return yield* call(worker, ...args)
  } finally {
    limit.cancel()
    yield* spawn(end, id, minedBefore)
  }
}

const minedNoncesSelector = (state: StoreState) => state.transactions.minedNonces

function* end(id: string, minedBefore: ReturnType<typeof minedNoncesSelector>) {
  if ((yield* select(minedNoncesSelector)) !== minedBefore) yield* call(safely(renewBalances))
  yield* put(paymentEnded(id))
}

/** Some workflows wait for as long as their transaction may be mined, which must not hold up all others. */
function* endAfterWait(id: string) {
  yield* take(transactionSigned)
  while ((yield* race({ next: take(transactionSigned), end: delay(LONGEST_PAYMENT) })).next) {}
  yield* put(paymentEnded(id))
}
