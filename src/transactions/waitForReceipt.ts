import { type NetworkId, networkIdToNetwork } from 'src/web3/networks'
import { call } from 'typed-redux-saga'
import type { Hex, TransactionReceipt } from 'viem'

/** How long a wait lasts, in ms, unless its caller says otherwise. */
const RECEIPT_TIMEOUT = 60_000

export type TransactionOutcome =
  /** It is mined. When it was sent again for a higher fee, the receipt has that one's hash. */
  | { status: 'success'; receipt: TransactionReceipt }
  /** It is mined, and did nothing but cost its fee. */
  | { status: 'failed'; reason: 'reverted'; receipt: TransactionReceipt }
  /** Another transaction was mined with its nonce, so it never will be. It has no receipt. */
  | { status: 'failed'; reason: 'displaced'; displacedBy: TransactionReceipt }
  | { status: 'pending' }

/**
 * Waits until a transaction's outcome is known or the time is up. It never throws.
 *
 * - "success": the money has moved.
 * - "failed": it hasn't and never will. Only now may a feature say so and offer the payment again.
 * - "pending": it isn't mined yet, or no node tells. The feature says neither that it is done nor that it
 *   failed, doesn't offer it again, and lets the user go on. The watcher finishes the standby record.
 *
 * A feature that takes one request at a time must be free for the next one while it waits here.
 */
export function* waitForReceipt(networkId: NetworkId, hash: string, timeout = RECEIPT_TIMEOUT) {
  return yield* call(async (): Promise<TransactionOutcome> => {
    try {
      const { publicClient } = await import('src/chain/clients')
      let isDisplaced = false
      const receipt = await publicClient[networkIdToNetwork[networkId]].waitForTransactionReceipt({
        hash: hash as Hex,
        timeout,
        onReplaced: ({ reason }) => {
          isDisplaced = reason !== 'repriced'
        },
      })
      if (isDisplaced) return { status: 'failed', reason: 'displaced', displacedBy: receipt }
      return receipt.status === 'success'
        ? { status: 'success', receipt }
        : { status: 'failed', reason: 'reverted', receipt }
    } catch {
      return { status: 'pending' }
    }
  })
}
