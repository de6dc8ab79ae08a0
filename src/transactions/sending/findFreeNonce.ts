import type { ChainWallet } from 'src/chain/wallets'
import type { StoreState } from 'src/store/StoreState'
import { isRecent } from 'src/transactions/sending/isRecent'
import { isKnown } from 'src/transactions/sending/offer'
import type { OutgoingTransaction } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'
import { call, type SagaGenerator, select } from 'typed-redux-saga'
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

const transactionsSelector = (state: StoreState) => state.transactions

/**
 * The first nonce from `lowest` on that no transaction of this wallet needs. A node's count alone won't do:
 * it may not have heard of a payment that another node has taken, or even mined.
 */
export function* findFreeNonce(networkId: NetworkId, lowest: number): SagaGenerator<number> {
  const known = yield* select(transactionsSelector)
  const outgoing = known.outgoingTransactions.filter(
    (each) => each.networkId === networkId && !each.isLost
  )
  const holdersOf = (nonce: number) => outgoing.filter((each) => each.nonce === nonce)
  let nonce = Math.max(lowest, (known.minedNonces[networkId] ?? -1) + 1)
  while (!(yield* call(areAllGivenUp, holdersOf(nonce)))) nonce++

  // What has become known while the nodes were asked counts as well.
  const now = yield* select(transactionsSelector)
  const isSame =
    now.outgoingTransactions === known.outgoingTransactions && now.minedNonces === known.minedNonces
  return isSame ? nonce : yield* findFreeNonce(networkId, lowest)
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
