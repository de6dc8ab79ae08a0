import type { FeedPage } from 'src/transactions/feed/types'
import {
  type StandbyTransaction,
  type TokenTransaction,
  TokenTransactionTypeV2,
} from 'src/transactions/types'

const { Sent } = TokenTransactionTypeV2

/** One of each hash; a later record takes the place of an earlier one. */
export const deduplicateTransactions = (first: TokenTransaction[], second: TokenTransaction[]) => [
  ...new Map([...first, ...second].map((item) => [item.transactionHash, item])).values(),
]

/**
 * Without what takes the place of the wallet's own payments: the service names one thing for each transaction, and whoever
 * is paid can have something worthless come back with it.
 */
export const withoutAsides = (
  told: TokenTransaction[],
  own: (StandbyTransaction | TokenTransaction)[]
) =>
  told.filter((item) => {
    const payment = own.find(({ transactionHash }) => transactionHash === item.transactionHash)
    return (
      payment?.type !== Sent ||
      (item.type === Sent &&
        item.amount.tokenId === payment.amount.tokenId &&
        item.address.toLowerCase() === payment.address.toLowerCase())
    )
  })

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

/** Asks for the next, older page. None at the end. */
export const cursorAfter = ({ pageInfo }: FeedPage) =>
  (pageInfo?.hasNextPage && pageInfo.endCursor) || undefined

/**
 * More than a page may have happened since the last poll: paging has to go on from this first page.
 * @param polledTo the newest time that polls have told of
 */
export const leavesGap = (polledTo: number, { times, pageInfo }: FeedPage) =>
  !!pageInfo?.hasNextPage && times.length > 0 && Math.min(...times) > polledTo
