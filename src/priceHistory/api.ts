import { request } from 'src/api/request'
import { amount, listOf, time } from 'src/api/schemas'
import type { PriceHistoryPoint } from 'src/priceHistory/slice'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

/** Oldest first. */
export async function fetchTokenPriceHistory(
  tokenId: string,
  startTimestamp: number,
  endTimestamp: number,
  signal?: AbortSignal
): Promise<PriceHistoryPoint[]> {
  const point = v.object({
    priceUsd: amount,
    // A time long after those asked for would squeeze the rest of the chart into its edge.
    priceFetchedAt: v.pipe(time, v.maxValue(endTimestamp + ONE_DAY_IN_MILLIS)),
  })
  const url = `${networkConfig.blockchainApiUrl}/tokensInfo/${tokenId}/priceHistory`
  const prices = await request(url, {
    query: { startTimestamp, endTimestamp },
    signal,
    reply: listOf(point, 'price'),
    failure: ({ status, statusText }) =>
      `Failed to fetch price history for ${tokenId}: ${status} ${statusText}`,
  })
  return prices.sort((a, b) => a.priceFetchedAt - b.priceFetchedAt)
}
