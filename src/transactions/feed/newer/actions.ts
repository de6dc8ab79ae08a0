import { createAction } from '@reduxjs/toolkit'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'
import type { FeedPage } from 'src/transactions/feed/types'

export interface FeedQuery {
  address: string
  localCurrencyCode: LocalCurrencyCode
  /** None for the first page. */
  endCursor?: string
}

export const feedOpened = createAction('transactionFeedV2Api/opened')

export const feedPageFetched = createAction<{ endCursor?: string; page: FeedPage }>(
  'transactionFeedV2Api/pageFetched'
)

/** A poll has brought a completed transaction that wasn't known as such, on this page. */
export const completionFetched = createAction<FeedPage>('transactionFeedV2Api/completionFetched')
