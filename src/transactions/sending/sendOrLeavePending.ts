import { sendPreparedTransactions } from 'src/transactions/sending/send'
import { TransactionTimeoutError } from 'src/transactions/sending/TransactionTimeoutError'

/** Gives the hashes also when no node has answered for the last one: it may be out, and counts as sent. */
export function* sendOrLeavePending(...send: Parameters<typeof sendPreparedTransactions>) {
  try {
    return yield* sendPreparedTransactions(...send)
  } catch (error) {
    if (error instanceof TransactionTimeoutError) return error.hashes
    throw error
  }
}
