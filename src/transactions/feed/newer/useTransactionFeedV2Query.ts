import { useRef, useState } from 'react'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { usePolling } from 'src/networkInfo/usePolling'
import { currentState } from 'src/store/currentStore'
import { useDispatch, useSelector } from 'src/store/hooks'
import type { StoreState } from 'src/store/StoreState'
import {
  completionFetched,
  type FeedQuery,
  feedOpened,
  feedPageFetched,
} from 'src/transactions/feed/newer/actions'
import type { FeedPage } from 'src/transactions/feed/types'
import { feedFirstPageSelector } from 'src/transactions/selectors'
import { type TokenTransaction, TransactionStatus } from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'
import { walletAddressSelector } from 'src/web3/selectors'

const TAG = 'transactions/feed/TransactionFeedV2'

const cacheSelector = (state: StoreState) => state.transactionFeedV2Api

const fetchPage = async (query: FeedQuery) =>
  (await import('src/transactions/feed/newer/api')).transactionFeedV2(query)

const completedHashes = (items: TokenTransaction[]) =>
  items
    .filter(({ status }) => status === TransactionStatus.Complete)
    .map((item) => item.transactionHash)

function bringsCompletion({ transactions }: FeedPage) {
  const known = completedHashes(feedFirstPageSelector(currentState()))
  return completedHashes(transactions).some((hash) => !known.includes(hash))
}

/** Keeps the first page current, and fetches older ones when asked. Until it has one, it gives the stored page. */
export function useTransactionFeedV2Query() {
  const dispatch = useDispatch()
  const address = useSelector(walletAddressSelector)
  const localCurrencyCode = useSelector(getLocalCurrencyCode)
  const { transactions, nextCursor } = useSelector(cacheSelector)
  const storedPage = useSelector(feedFirstPageSelector)
  const [{ isFetching, error }, setStatus] = useState<{ isFetching: boolean; error?: Error }>({
    isFetching: false,
  })
  /** The cursors of the running requests. */
  const running = useRef(new Set<string | undefined>())
  const hasScrolledOn = useRef(false)
  const isOpen = useRef(false)

  /** Tells whether it has failed. */
  async function load(endCursor?: string, isAsked = false) {
    if (!address || running.current.has(endCursor)) return false
    // Once the user has asked for older pages, polls show neither spinner nor error.
    const isWatched = () => isOpen.current && !!endCursor === hasScrolledOn.current
    running.current.add(endCursor)
    if (isWatched()) setStatus({ isFetching: true, error })
    const answer = await fetchPage({ address, localCurrencyCode, endCursor }).catch(ensureError)
    running.current.delete(endCursor)

    if (answer instanceof Error) {
      Logger.error(TAG, 'Error while fetching transactions', answer)
      // Polls that keep failing are told of once.
      if (isWatched() && (isAsked || !error)) dispatch(showError(ErrorMessages.FETCH_FAILED))
    } else if (isOpen.current && walletAddressSelector(currentState()) === address) {
      if (!endCursor && bringsCompletion(answer)) dispatch(completionFetched(answer))
      dispatch(feedPageFetched({ endCursor, page: answer }))
    }
    if (isWatched())
      setStatus({ isFetching: false, error: answer instanceof Error ? answer : undefined })
    return answer instanceof Error
  }

  useOnMount(() => {
    isOpen.current = true
    dispatch(feedOpened())
    return () => {
      isOpen.current = false
    }
  })
  usePolling(() => load(), `${address}`)

  const fetchNextPage = (isAsked: boolean) => {
    hasScrolledOn.current = true
    return load(nextCursor, isAsked)
  }
  return {
    transactions: transactions ?? storedPage,
    hasNextPage: !!nextCursor,
    isFetching,
    error,
    fetchNextPage,
  }
}
