import { cancellable } from 'src/api/cancellable'
import {
  fetchPriceHistoryFailure,
  fetchPriceHistoryStart,
  fetchPriceHistorySuccess,
} from 'src/priceHistory/slice'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { call, put, spawn, takeLatest } from 'typed-redux-saga'

const TAG = 'priceHistory/saga'

export function* fetchTokenPriceHistorySaga({
  payload: { tokenId, startTimestamp, endTimestamp },
}: ReturnType<typeof fetchPriceHistoryStart>) {
  try {
    const { fetchTokenPriceHistory } = yield* call(() => import('src/priceHistory/api'))
    const prices = yield* cancellable((signal) =>
      fetchTokenPriceHistory(tokenId, startTimestamp, endTimestamp, signal)
    )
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
