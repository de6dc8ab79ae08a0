import type { ChainWallet } from 'src/chain/wallets'
import { isTransactionKnown } from 'src/transactions/sending/broadcast'
import { isRecent } from 'src/transactions/sending/isRecent'
import {
  lastMinedNonceSelector,
  outgoingTransactionsSelector,
} from 'src/transactions/sending/outgoing'
import type { OutgoingTransaction } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'
import { call, select } from 'typed-redux-saga'
import type { Client } from 'viem'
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
 *
 * `rivals` are the lost transactions whose nonce it is.
 */
export function* findFreeNonce(client: Client, networkId: NetworkId, lowest: number) {
  const outgoing = yield* select(outgoingTransactionsSelector, networkId)
  const lastMined = yield* select(lastMinedNonceSelector, networkId)
  for (let nonce = Math.max(lowest, (lastMined ?? -1) + 1); ; nonce++) {
    const holders = outgoing.filter((transaction) => transaction.nonce === nonce)
    if (yield* call(areAllLost, client, holders)) {
      return { nonce, rivals: holders.map(({ hash }) => hash) }
    }
  }
}

/**
 * Lost is what the nodes don't hold ten minutes after its signing. If it is still sent, then only for the sake
 * of those behind it, and a new payment fills its nonce as well.
 */
async function areAllLost(client: Client, transactions: OutgoingTransaction[]) {
  for (const { hash, signedAt } of transactions) {
    const isAlive = isRecent(signedAt) || (await isTransactionKnown(client, hash))
    // Taking its nonce might undo a payment, and leaving it might put the new one behind a gap.
    if (isAlive === undefined) throw new Error(`No node tells what became of transaction ${hash}`)
    if (isAlive) return false
  }
  return true
}
