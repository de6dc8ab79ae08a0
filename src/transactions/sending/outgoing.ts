import type { StoreState } from 'src/store/StoreState'
import type { OutgoingTransaction } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

/** The hashes of sends that haven't ended. They may yet be refused, so the watcher leaves them alone. */
export const beingSent = new Set<string>()

export const outgoingTransactionsSelector = (state: StoreState, networkId: NetworkId) =>
  state.transactions.outgoingTransactions.filter((each) => each.networkId === networkId)

/**
 * In the order in which they can be mined. Of those with the same nonce only the newest may be sent: it got
 * the nonce when the others seemed lost. What has a used nonce is made, or never will be.
 */
export const lineSelector = (state: StoreState, networkId: NetworkId) => {
  const lastMined = state.transactions.minedNonces[networkId] ?? -1
  const outgoing = outgoingTransactionsSelector(state, networkId)
  return outgoing
    .filter((each) => each.nonce > lastMined)
    .filter((each) => outgoing.findLast(({ nonce }) => nonce === each.nonce) === each)
    .sort((a, b) => a.nonce - b.nonce)
}

export const outgoingTransactionSelector = (
  state: StoreState,
  hash: string
): OutgoingTransaction | undefined =>
  state.transactions.outgoingTransactions.find((each) => each.hash === hash)

/** Whether no node is known to have it yet. */
export function mayBeUnsentSelector(state: StoreState, hash: string) {
  const outgoing = outgoingTransactionSelector(state, hash)
  return !!outgoing && !outgoing.wasTaken
}
