import type { UnknownAction } from '@reduxjs/toolkit'
import { cursorAfter, leavesGap, withFetched } from 'src/transactions/feed/lists'
import { feedOpened, feedPageFetched } from 'src/transactions/feed/newer/actions'
import type { TokenTransaction } from 'src/transactions/types'

/** The newer feed's answers since its list was opened. Never stored. */
export interface State {
  /** Those of all pages, each hash once. None before the first answer. */
  transactions?: TokenTransaction[]
  /** Asks for the page after those held. None at the end. */
  nextCursor?: string
  /** Of those from before this time some are on pages that were not fetched yet. */
  completeSince: number
  /** The newest time that polls have told of. */
  polledTo: number
}

const initialState: State = { completeSince: Infinity, polledTo: 0 }

// Without Immer, which would wrap each of thousands of items.
export function reducer(state = initialState, action: UnknownAction): State {
  if (feedOpened.match(action)) return initialState
  if (!feedPageFetched.match(action)) return state

  const { endCursor, page } = action.payload
  const held = state.transactions
  const isWherePagingGoesOn = endCursor
    ? endCursor === state.nextCursor
    : !held || leavesGap(state.polledTo, page)
  const nextCursor = isWherePagingGoesOn ? cursorAfter(page) : state.nextCursor
  const reachesTo = page.times.length > 0 ? Math.min(...page.times) : state.completeSince
  const completeSince = !nextCursor ? 0 : isWherePagingGoesOn ? reachesTo : state.completeSince
  const polledTo = endCursor ? state.polledTo : Math.max(state.polledTo, ...page.times)
  const transactions = withFetched(held ?? [], page.transactions)
  return transactions === held && nextCursor === state.nextCursor && polledTo === state.polledTo
    ? state
    : { transactions, nextCursor, completeSince, polledTo }
}
