import type { StoreState } from 'src/store/StoreState'
import { isRecent } from 'src/transactions/sending/isRecent'
import type { OutgoingTransaction } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

/** The hashes of sends that haven't ended. They may yet be refused, so the watcher leaves them alone. */
export const beingSent = new Set<string>()

export const outgoingTransactionsSelector = (state: StoreState, networkId: NetworkId) =>
  state.transactions.outgoingTransactions.filter((each) => each.networkId === networkId)

export const outgoingTransactionSelector = (
  state: StoreState,
  hash: string
): OutgoingTransaction | undefined =>
  state.transactions.outgoingTransactions.find((each) => each.hash === hash)

/** The nonce counts only while nodes may lag. Later they know better, as on a local chain that began anew. */
export function lastMinedNonceSelector(state: StoreState, networkId: NetworkId) {
  const last = state.transactions.lastMinedNonces[networkId]
  return last && isRecent(last.seenAt) ? last.nonce : undefined
}
