import { request } from 'src/api/request'
import type { FeedQuery } from 'src/transactions/feed/newer/actions'
import { feedPage } from 'src/transactions/feed/schemas'
import { FEED_V2_INCLUDE_TYPES } from 'src/transactions/types'
import { networkConfig } from 'src/web3/networkConfig'

/** One page of all networks. */
export function transactionFeedV2({ address, localCurrencyCode, endCursor }: FeedQuery) {
  // The query is written by hand, since URLSearchParams would encode the brackets of the keys.
  const pairs = (key: string, values: string[]) =>
    values.map((value) => `${key}=${encodeURIComponent(value)}`)
  const query = [
    ...pairs('networkIds[]', Object.values(networkConfig.networkToNetworkId)),
    ...pairs('includeTypes[]', FEED_V2_INCLUDE_TYPES),
    ...pairs('address', [address.toLowerCase()]),
    ...pairs('localCurrencyCode', [localCurrencyCode]),
    ...pairs('afterCursor', endCursor ? [endCursor] : []),
  ]
  return request(`${networkConfig.getWalletTransactionsUrl}?${query.join('&')}`, {
    headers: { Accept: 'application/json' },
    reply: feedPage,
  })
}
