import type { FeedPage } from 'src/transactions/feed/types'
import { type TokenTransaction, TokenTransactionTypeV2 } from 'src/transactions/types'

/** One of each hash; a later record takes the place of an earlier one. */
export const deduplicateTransactions = (first: TokenTransaction[], second: TokenTransaction[]) => [
  ...new Map([...first, ...second].map((item) => [item.transactionHash, item])).values(),
]

const isApproval = ({ type }: TokenTransaction) => Number(type === TokenTransactionTypeV2.Approval)

/** The newest first. An approval came before what it allowed, also in the same second. */
export const sortTransactions = (items: TokenTransaction[]) =>
  [...items].sort((a, b) => b.timestamp - a.timestamp || isApproval(a) - isApproval(b))

export const isSame = (a: unknown, b: unknown) => a === b || JSON.stringify(a) === JSON.stringify(b)

/** Takes a page in. What says nothing new stays the object it was, and so isn't drawn again. */
export function withFetched(held: TokenTransaction[], page: TokenTransaction[]) {
  const byHash = new Map(held.map((item) => [item.transactionHash, item]))
  const news = page.filter((item) => !isSame(byHash.get(item.transactionHash), item))
  return news.length > 0 ? deduplicateTransactions(held, news) : held
}

/** More than a page may have happened since the last poll: paging has to go on from this first page. */
export function leavesGap(held: TokenTransaction[], { transactions, pageInfo }: FeedPage) {
  const oldest = transactions.at(-1)
  return (
    !!oldest &&
    !!pageInfo?.hasNextPage &&
    !held.some(({ transactionHash }) => transactionHash === oldest.transactionHash)
  )
}
