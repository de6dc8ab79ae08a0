import { deduplicateTransactions, sortTransactions } from 'src/transactions/feed/lists'
import { type TokenTransaction, TransactionStatus } from 'src/transactions/types'
import type { NetworkId } from 'src/web3/networks'

const isPending = ({ status }: TokenTransaction) => status === TransactionStatus.Pending

/**
 * Each transaction once: as the wallet knows it, unless only the service knows how it ended.
 * A confirmed record that is older than all fetched pages waits for its page.
 */
export function mergeStandByTransactionsInRange(
  fetched: TokenTransaction[],
  standby: TokenTransaction[],
  { hasNextPage, networkIds }: { hasNextPage: boolean; networkIds: NetworkId[] }
) {
  const oldest =
    hasNextPage && fetched.length > 0
      ? fetched.reduce((time, item) => Math.min(time, item.timestamp), Infinity)
      : 0
  const ended = new Set(
    fetched.filter((item) => !isPending(item)).map((item) => item.transactionHash)
  )
  const confirmed = standby.filter((item) => !isPending(item) && item.timestamp >= oldest)
  const pending = standby.filter((item) => isPending(item) && !ended.has(item.transactionHash))
  const waiting = new Set(pending.map((item) => item.transactionHash))
  const others = deduplicateTransactions(fetched, confirmed).filter(
    (item) => !waiting.has(item.transactionHash)
  )
  const isShown = ({ networkId }: TokenTransaction) => networkIds.includes(networkId)
  return { pending: pending.filter(isShown), others: sortTransactions(others.filter(isShown)) }
}
