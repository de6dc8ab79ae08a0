import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { currentState, dispatch } from 'src/store/currentStore'
import { cursorAfter } from 'src/transactions/feed/lists'
import { rememberPartners } from 'src/transactions/feed/rememberPartners'
import type { FeedPage } from 'src/transactions/feed/types'
import { activityPageRead, activityRead } from 'src/transactions/slice'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import { walletAddressSelector } from 'src/web3/selectors'

/** Whom the owner has paid, or was paid by, long before the wallet was restored. Tells whether it has failed. */
export async function readWholeActivity(isNewer: boolean) {
  const state = currentState()
  const address = walletAddressSelector(state)
  if (!address) return false
  const query = { address, localCurrencyCode: getLocalCurrencyCode(state) }

  async function readPages(feed: string, fetchPage: (cursor?: string) => Promise<FeedPage>) {
    let cursor = state.transactions.activityCursors[feed]
    while (cursor !== null) {
      const page = await fetchPage(cursor)
      if (walletAddressSelector(currentState()) !== address) throw new Error('The wallet is gone')
      rememberPartners(page.transactions)
      cursor = cursorAfter(page) ?? null
      dispatch(activityPageRead({ feed, cursor }))
    }
  }
  try {
    if (isNewer) {
      const { transactionFeedV2 } = await import('src/transactions/feed/newer/api')
      await readPages('all', (endCursor) => transactionFeedV2({ ...query, endCursor }))
    } else {
      const { queryChainTransactionsFeed } = await import('src/transactions/feed/legacy/api')
      for (const networkId of Object.values(networkConfig.networkToNetworkId))
        await readPages(networkId, (afterCursor) =>
          queryChainTransactionsFeed({ ...query, networkId, afterCursor })
        )
    }
    dispatch(activityRead())
    return false
  } catch (error) {
    Logger.warn('transactions/feed', 'Could not read the whole activity', ensureError(error))
    return true
  }
}
