import { clearStoredAccount } from 'src/account/actions'
import { flushState } from 'src/store/currentStore'
import { broadcast } from 'src/transactions/sending/broadcast'
import { beingSent } from 'src/transactions/sending/outgoing'
import {
  addStandbyTransaction,
  transactionSigned,
  transactionWithdrawn,
} from 'src/transactions/slice'
import type { NewStandbyTransaction, OutgoingTransaction } from 'src/transactions/types'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, race, select, take } from 'typed-redux-saga'

type Standby = NewStandbyTransaction | null

/**
 * Tells whether a node has taken the transaction; if not, that is unclear. It throws only when the
 * transaction is not out, and nothing is left on the disk that a later start would send.
 */
export function* storeAndBroadcast(outgoing: OutgoingTransaction, standby: Standby) {
  if ((yield* select(walletAddressSelector))?.toLowerCase() !== outgoing.from.toLowerCase()) {
    throw new Error('The wallet has been removed')
  }
  beingSent.add(outgoing.hash)
  try {
    const { isTaken } = yield* race({
      isRemoved: take(clearStoredAccount),
      isTaken: call(attempt, outgoing, standby),
    })
    return isTaken === true
  } finally {
    beingSent.delete(outgoing.hash)
  }
}

function* attempt(outgoing: OutgoingTransaction, standby: Standby) {
  yield* call(remember, outgoing, standby)
  if (!(yield* call(tryToStore))) {
    yield* put(transactionWithdrawn(outgoing.hash))
    throw new Error('The transaction could not be stored, so it was not sent')
  }

  const { status, words } = yield* call(broadcast, outgoing)
  if (status !== 'refused') return status === 'taken'

  yield* put(transactionWithdrawn(outgoing.hash))
  if (yield* call(tryToStore)) throw new Error(words)
  // The next start would find the bytes and send them, so this can't be called a failure.
  yield* call(remember, outgoing, standby)
  return false
}

function* remember(outgoing: OutgoingTransaction, standby: Standby) {
  yield* put(transactionSigned(outgoing))
  if (standby) yield* put(addStandbyTransaction(standby))
}

const tryToStore = () =>
  flushState().then(
    () => true,
    () => false // logged where it failed
  )
