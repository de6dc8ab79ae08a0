import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'
import { currentState, dispatch } from 'src/store/currentStore'
import { SHORT_LIST } from 'src/transactions/feed/consts'
import { handlePollResponse } from 'src/transactions/feed/legacy/handlePollResponse'
import { leavesGap, withFetched } from 'src/transactions/feed/lists'
import type { FeedPage, PageInfo } from 'src/transactions/feed/types'
import { transactionsSelector } from 'src/transactions/selectors'
import type { TokenTransaction } from 'src/transactions/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import type { NetworkId } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'

const TAG = 'transactions/feed/queryHelper'

interface Fetched {
  transactions: TokenTransaction[]
  /** A poll is running. */
  loading: boolean
  /** Of the last poll. */
  error?: Error
  fetchingMoreTransactions: boolean
}

interface Paging {
  pageInfo?: PageInfo
  hasTransactionsOnCurrentPage: boolean
}

const saysNothing = ({ transactions, pageInfo }: FeedPage) =>
  transactions.length === 0 && !pageInfo?.hasNextPage

/** One wallet's activity while its list is shown. Every network is polled and paged on its own. */
export class LegacyFeed {
  private fetched: Fetched = {
    transactions: transactionsSelector(currentState()),
    loading: false,
    fetchingMoreTransactions: false,
  }
  private paging = new Map<NetworkId, Paging>()
  private beingPolled = new Set<NetworkId>()
  private beingPaged = new Set<NetworkId>()
  private listeners = new Set<() => void>()

  constructor(
    private address: string | null | undefined,
    private localCurrencyCode: LocalCurrencyCode
  ) {}

  snapshot = () => this.fetched

  subscribe = (listener: () => void) => {
    this.listeners.add(listener)
    return () => void this.listeners.delete(listener)
  }

  hasNextPage = () => this.unfinishedNetworks().length > 0

  /** Tells whether it has failed. */
  async poll(networkIds: NetworkId[]) {
    this.change({ loading: true, error: undefined })
    const error = await this.queryTransactionsFeed(
      networkIds.map((networkId) => ({ networkId })),
      this.beingPolled,
      (networkId, page) => {
        this.take(
          networkId,
          page,
          !this.paging.has(networkId) || leavesGap(this.fetched.transactions, page)
        )
        handlePollResponse(networkId, page.transactions)
      }
    )
    this.change({ loading: this.beingPolled.size > 0, ...(error && { error }) })
    if (!error && this.isShort()) await this.fetchMore()
    return !!error
  }

  /** The next page of each network, and then, without the spinner, one ahead. */
  async fetchMore() {
    if (this.beingPaged.size > 0 || !this.hasNextPage()) return
    const before = this.fetched.transactions
    this.change({ fetchingMoreTransactions: true })
    const hasArrived = await this.fetchNextPages()
    this.change({ fetchingMoreTransactions: false })
    if (!hasArrived || !(await this.fetchNextPages())) return
    // Pages that bring nothing are followed further at the next poll, so that they can't go on forever.
    if (this.listeners.size > 0 && this.fetched.transactions !== before && this.isShort())
      await this.fetchMore()
  }

  private isShort = () =>
    this.fetched.transactions.length < SHORT_LIST ||
    ![...this.paging.values()].some((each) => each.hasTransactionsOnCurrentPage)

  private unfinishedNetworks = () =>
    [...this.paging].flatMap(([networkId, { pageInfo }]) =>
      pageInfo?.hasNextPage && pageInfo.endCursor
        ? [{ networkId, afterCursor: pageInfo.endCursor }]
        : []
    )

  private async fetchNextPages() {
    const asked = new Map(this.paging)
    const error = await this.queryTransactionsFeed(
      this.unfinishedNetworks(),
      this.beingPaged,
      (networkId, page) =>
        // A poll may have taken the paging back to the top meanwhile.
        this.take(networkId, page, this.paging.get(networkId) === asked.get(networkId))
    )
    if (error) dispatch(showError(ErrorMessages.FETCH_FAILED))
    return !error
  }

  private take(networkId: NetworkId, page: FeedPage, isWherePagingGoesOn: boolean) {
    if (saysNothing(page)) return
    const { transactions, pageInfo } = page
    if (isWherePagingGoesOn) {
      this.paging.set(networkId, {
        pageInfo,
        hasTransactionsOnCurrentPage: transactions.length > 0,
      })
    }
    this.change({ transactions: withFetched(this.fetched.transactions, transactions) })
  }

  /** Asks the networks side by side, each once at a time. Gives the first failure. */
  private async queryTransactionsFeed(
    params: { networkId: NetworkId; afterCursor?: string }[],
    activeRequests: Set<NetworkId>,
    onNetworkResponse: (networkId: NetworkId, page: FeedPage) => void
  ) {
    const { address, localCurrencyCode } = this
    if (!address) return undefined
    let failure: Error | undefined
    await Promise.all(
      params.map(async ({ networkId, afterCursor }) => {
        if (activeRequests.has(networkId)) {
          return Logger.debug(TAG, `Skipping fetch for ${networkId} as it is already active`)
        }
        Logger.debug(TAG, `Fetching transactions for ${networkId} with cursor: ${afterCursor}`)
        activeRequests.add(networkId)
        try {
          const { queryChainTransactionsFeed } = await import('src/transactions/feed/legacy/api')
          const page = await queryChainTransactionsFeed({
            address,
            localCurrencyCode,
            networkId,
            afterCursor,
          })
          Logger.debug(TAG, `Fetched transactions for ${networkId}`)
          // The wallet may have been removed meanwhile.
          if (walletAddressSelector(currentState()) === address) onNetworkResponse(networkId, page)
        } catch (error) {
          failure ??= ensureError(error)
        } finally {
          activeRequests.delete(networkId)
        }
      })
    )
    if (failure) Logger.error(TAG, 'Error while fetching transactions', failure)
    return failure
  }

  private change(changes: Partial<Fetched>) {
    this.fetched = { ...this.fetched, ...changes }
    for (const listener of this.listeners) listener()
  }
}
