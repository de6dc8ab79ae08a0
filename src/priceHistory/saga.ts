import {
  fetchPriceHistoryFailure,
  fetchPriceHistoryStart,
  fetchPriceHistorySuccess,
  type PriceHistoryPoint,
} from 'src/priceHistory/slice'
import { readPrice } from 'src/tokens/utils'
import { ensureError } from 'src/utils/ensureError'
import { fetchWithTimeout } from 'src/utils/fetchWithTimeout'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { networkConfig } from 'src/web3/networkConfig'
import { call, put, spawn, takeLatest } from 'typed-redux-saga'

const TAG = 'priceHistory/saga'

export async function fetchTokenPriceHistory(
  tokenId: string,
  startTimestamp: number,
  endTimestamp: number
): Promise<PriceHistoryPoint[]> {
  const response = await fetchWithTimeout(
    `${networkConfig.blockchainApiUrl}/tokensInfo/${tokenId}/priceHistory` +
      `?startTimestamp=${startTimestamp}&endTimestamp=${endTimestamp}`
  )
  if (!response.ok) {
    const { status, statusText } = response
    throw new Error(`Failed to fetch price history for ${tokenId}: ${status} ${statusText}`)
  }
  const prices: unknown = await response.json()
  if (!Array.isArray(prices)) {
    throw new Error(`No price history for ${tokenId} in the reply`)
  }
  return prices
    .filter((point) => readPrice(point?.priceUsd) && Number.isFinite(point.priceFetchedAt))
    .sort((a, b) => a.priceFetchedAt - b.priceFetchedAt)
}

export function* fetchTokenPriceHistorySaga({
  payload: { tokenId, startTimestamp, endTimestamp },
}: ReturnType<typeof fetchPriceHistoryStart>) {
  try {
    const prices = yield* call(fetchTokenPriceHistory, tokenId, startTimestamp, endTimestamp)
    yield* put(fetchPriceHistorySuccess({ tokenId, prices }))
  } catch (error) {
    Logger.error(TAG, 'error fetching token price history', ensureError(error))
    yield* put(fetchPriceHistoryFailure({ tokenId }))
  }
}

export function* watchFetchTokenPriceHistory() {
  yield* takeLatest(fetchPriceHistoryStart, safely(fetchTokenPriceHistorySaga))
}

export function* priceHistorySaga() {
  yield* spawn(watchFetchTokenPriceHistory)
}
