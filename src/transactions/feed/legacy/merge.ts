import { deduplicateTransactions, sortTransactions } from 'src/transactions/feed/lists'
import { type TokenTransaction, TransactionStatus } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

const isComplete = ({ status }: TokenTransaction) => status === TransactionStatus.Complete

/** Each transaction once: as the service tells it, unless that is unfinished and the wallet still waits for it. */
export function mergeWithStandby(
  fetched: TokenTransaction[],
  standby: { pending: TokenTransaction[]; confirmed: TokenTransaction[] },
  networkIds: NetworkId[]
) {
  const isShown = ({ networkId }: TokenTransaction) => networkIds.includes(networkId)
  const pending = standby.pending.filter(isShown)
  const told = fetched.filter(
    (item) =>
      isComplete(item) ||
      !pending.some(
        ({ transactionHash, networkId }) =>
          transactionHash === item.transactionHash && networkId === item.networkId
      )
  )
  const others = sortTransactions(deduplicateTransactions(standby.confirmed, told)).filter(isShown)
  const hashes = new Set(others.map(({ transactionHash }) => transactionHash))
  return { pending: pending.filter(({ transactionHash }) => !hashes.has(transactionHash)), others }
}
