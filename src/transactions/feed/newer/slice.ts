import type { UnknownAction } from '@reduxjs/toolkit'
import { leavesGap, withFetched } from 'src/transactions/feed/lists'
import { feedOpened, feedPageFetched } from 'src/transactions/feed/newer/actions'
import type { TokenTransaction } from 'src/transactions/types'

/** The newer feed's answers since its list was opened. Never stored. */
export interface State {
  /** Those of all pages, each hash once. None before the first answer. */
  transactions?: TokenTransaction[]
  /** Asks for the page after those held. None at the end. */
  nextCursor?: string
}

// Without Immer, which would wrap each of thousands of items.
export function reducer(state: State = {}, action: UnknownAction): State {
  if (feedOpened.match(action)) return {}
  if (!feedPageFetched.match(action)) return state

  const { endCursor, page } = action.payload
  const held = state.transactions
  const isWherePagingGoesOn = endCursor
    ? endCursor === state.nextCursor
    : !held?.length || leavesGap(held, page)
  const cursorAfterPage = (page.pageInfo?.hasNextPage && page.pageInfo.endCursor) || undefined
  const nextCursor = isWherePagingGoesOn ? cursorAfterPage : state.nextCursor
  const transactions = withFetched(held ?? [], page.transactions)
  return transactions === held && nextCursor === state.nextCursor
    ? state
    : { transactions, nextCursor }
}
