import type { ChainWallet } from 'src/chain/wallets'
import { isRecent } from 'src/transactions/sending/isRecent'
import { isKnown } from 'src/transactions/sending/offer'
import { outgoingTransactionsSelector } from 'src/transactions/sending/outgoing'
import type { OutgoingTransaction } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'
import { call, select } from 'typed-redux-saga'
import { getTransactionCount } from 'viem/actions'

/**
 * Where the search for a free nonce begins. A node may yet hold a payment that was given up for lost, and
 * counts it: the next one must get its nonce all the same, or both would be made.
 */
export function* findLowestNonce(wallet: ChainWallet, networkId: NetworkId) {
  const { address } = wallet.account
  const lost = yield* select((state) => state.transactions.lastLostNonces[networkId])
  if (lost !== undefined) {
    const mined = yield* call(() => getTransactionCount(wallet, { address, blockTag: 'latest' }))
    if (mined <= lost) return mined
  }
  return yield* call(() => getTransactionCount(wallet, { address, blockTag: 'pending' }))
}

/**
 * The first nonce from `lowest` on that no transaction of this wallet needs. A node's count alone won't do:
 * it may not have heard of a payment that another node has taken, or even mined.
 */
export function* findFreeNonce(networkId: NetworkId, lowest: number) {
  const outgoing = yield* select(outgoingTransactionsSelector, networkId)
  const lastMined = yield* select((state) => state.transactions.minedNonces[networkId])
  for (let nonce = Math.max(lowest, (lastMined ?? -1) + 1); ; nonce++) {
    const holders = outgoing.filter((transaction) => transaction.nonce === nonce)
    if (yield* call(areAllGivenUp, holders)) return nonce
  }
}

/**
 * No payment waits for one that the nodes don't hold, once they have refused it or ten minutes have passed.
 * It may still be sent, but as both have the same nonce, only one of them can be made.
 */
function* areAllGivenUp(transactions: OutgoingTransaction[]) {
  for (const transaction of transactions) {
    const { hash, signedAt, isRefused } = transaction
    const isAwaited = (isRecent(signedAt) && !isRefused) || (yield* call(isKnown, transaction))
    // Taking its nonce might undo a payment, and leaving it might put the new one behind a gap.
    if (isAwaited === undefined) throw new Error(`No node tells what became of transaction ${hash}`)
    if (isAwaited) return false
  }
  return true
}
