import { depositSuccess } from 'src/earn/slice'
import { visitHome } from 'src/home/actions'
import { depositTransactionSucceeded } from 'src/jumpstart/slice'
import { keepCurrent } from 'src/networkInfo/keepAsking'
import { pointsDataRefreshStarted, trackPointsEvent } from 'src/points/actions'
import {
  fetchPointsConfig,
  getHistory,
  getPointsBalance,
  getPointsConfig,
} from 'src/points/dataSaga'
import { sendPendingPointsEvents, sendPointsEvent } from 'src/points/reportsSaga'
import { pendingPointsEventsSelector } from 'src/points/selectors'
import {
  getHistoryStarted,
  getPointsBalanceError,
  getPointsBalanceSucceeded,
  getPointsConfigError,
  getPointsConfigRetry,
  getPointsConfigSucceeded,
} from 'src/points/slice'
import { swapSuccess } from 'src/swap/actions'
import { safely } from 'src/utils/safely'
import { actionChannel, call, select, spawn, take, takeEvery, takeLeading } from 'typed-redux-saga'

const firstPage = getHistoryStarted({ getNextPage: false })
const report = safely(sendPointsEvent)

export function* updatePointsData() {
  yield* spawn(safely(fetchPointsConfig))
  yield* spawn(safely(getPointsBalance), firstPage)
}

/** One page after the other, as each goes on from the list that the one before it has left. */
export function* watchGetHistory() {
  yield* takeLeading(getHistoryStarted, safely(getPointsBalance))
  const requests = yield* actionChannel([getHistoryStarted, pointsDataRefreshStarted])
  while (true) {
    const request = yield* take(requests)
    yield* call(safely(getHistory), getHistoryStarted.match(request) ? request : firstPage)
  }
}

export function* watchGetConfig() {
  yield* takeLeading(getPointsConfigRetry, safely(getPointsConfig))
  yield* keepCurrent(getPointsConfigRetry, {
    succeeded: getPointsConfigSucceeded,
    failed: getPointsConfigError,
  })
}

export function* watchTrackPointsEvent() {
  yield* takeEvery(trackPointsEvent, ({ payload }) => report(payload))
}

export function* watchHomeScreenVisit() {
  yield* take(visitHome)
  // Read first, or the report of the next line would be sent twice.
  const leftOver = yield* select(pendingPointsEventsSelector)
  yield* spawn(() => report({ activityId: 'create-wallet' }))
  yield* spawn(safely(getPointsConfig))
  yield* spawn(safely(getPointsBalance), firstPage)
  yield* spawn(safely(sendPendingPointsEvents), leftOver)
}

// Every success is reported, also while the report of the one before it still waits for an answer.

export function* watchLiveLinkCreated() {
  yield* takeEvery(depositTransactionSucceeded, ({ payload }) =>
    report({ ...payload, activityId: 'create-live-link' })
  )
}

export function* watchSwapSuccess() {
  yield* takeEvery(swapSuccess, ({ payload }) => report({ ...payload, activityId: 'swap' }))
}

export function* watchDepositSuccess() {
  yield* takeEvery(depositSuccess, ({ payload }) =>
    report({ ...payload, activityId: 'deposit-earn' })
  )
}

export function* watchPointsDataRefreshStarted() {
  yield* takeLeading(pointsDataRefreshStarted, safely(updatePointsData))
  yield* keepCurrent(pointsDataRefreshStarted, {
    succeeded: getPointsBalanceSucceeded,
    failed: getPointsBalanceError,
  })
}

export function* pointsSaga() {
  yield* spawn(watchGetHistory)
  yield* spawn(watchGetConfig)
  yield* spawn(watchTrackPointsEvent)
  yield* spawn(watchHomeScreenVisit)
  yield* spawn(watchLiveLinkCreated)
  yield* spawn(watchSwapSuccess)
  yield* spawn(watchDepositSuccess)
  yield* spawn(watchPointsDataRefreshStarted)
}
