import { isPointsEnabled } from 'src/points/isPointsEnabled'
import { nextPageUrlSelector } from 'src/points/selectors'
import {
  getHistoryError,
  type getHistoryStarted,
  getHistorySucceeded,
  getPointsBalanceError,
  getPointsBalanceStarted,
  getPointsBalanceSucceeded,
  getPointsConfigError,
  getPointsConfigStarted,
  getPointsConfigSucceeded,
} from 'src/points/slice'
import { Logger } from 'src/utils/Logger'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, select } from 'typed-redux-saga'

const TAG = 'Points/saga'

type PageRequest = ReturnType<typeof getHistoryStarted>

const loadApi = () => import('src/points/api')

export function* getPointsBalance({ payload }: PageRequest) {
  const tag = `${TAG}@getPointsBalance`
  if (!isPointsEnabled(tag) || payload.getNextPage) return
  const address = yield* select(walletAddressSelector)
  if (!address) return Logger.error(tag, 'No wallet address found when fetching points balance')
  try {
    yield* put(getPointsBalanceStarted())
    const { fetchBalance } = yield* call(loadApi)
    yield* put(getPointsBalanceSucceeded(yield* call(fetchBalance, address)))
  } catch (error) {
    Logger.warn(tag, 'Error fetching points balance', error)
    yield* put(getPointsBalanceError())
  }
}

export function* getHistory({ payload: { getNextPage } }: PageRequest) {
  const tag = `${TAG}@getHistory`
  if (!isPointsEnabled(tag)) return
  const address = yield* select(walletAddressSelector)
  if (!address) {
    Logger.error(tag, 'No wallet address found when fetching points history')
    yield* put(getHistoryError({ getNextPage }))
    return
  }
  const pageUrl = getNextPage ? yield* select(nextPageUrlSelector) : null
  if (getNextPage && !pageUrl) {
    Logger.info(tag, 'Requested to fetch more points history but no next page available')
    yield* put(
      getHistorySucceeded({ appendHistory: true, newPointsHistory: [], nextPageUrl: null })
    )
    return
  }
  try {
    const { fetchHistory } = yield* call(loadApi)
    const page = yield* call(fetchHistory, address, pageUrl)
    yield* put(
      getHistorySucceeded({
        appendHistory: getNextPage,
        newPointsHistory: page.data,
        nextPageUrl: (page.hasNextPage && page.nextPageUrl) || null,
      })
    )
  } catch (error) {
    Logger.error(tag, 'Error fetching points history', error)
    yield* put(getHistoryError({ getNextPage }))
  }
}

/** Leaves what shows in place until the answer is there. */
export function* fetchPointsConfig() {
  try {
    const { fetchConfig } = yield* call(loadApi)
    yield* put(getPointsConfigSucceeded(yield* call(fetchConfig)))
  } catch (error) {
    Logger.error(`${TAG}@getPointsConfig`, 'Error fetching points config', error)
    yield* put(getPointsConfigError())
  }
}

export function* getPointsConfig() {
  if (!isPointsEnabled(`${TAG}@getPointsConfig`)) return
  yield* put(getPointsConfigStarted())
  yield* call(fetchPointsConfig)
}
