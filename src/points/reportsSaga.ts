import { shallowEqual } from 'react-redux'
import { randomUUID } from 'src/platform/random'
import { isPointsEnabled } from 'src/points/isPointsEnabled'
import { pendingPointsEventsSelector, trackOnceActivitiesSelector } from 'src/points/selectors'
import { pointsEventProcessed, sendPointsEventStarted } from 'src/points/slice'
import type { PendingPointsEvent, PointsEvent } from 'src/points/types'
import { Logger } from 'src/utils/Logger'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'
import { call, put, select } from 'typed-redux-saga'

const EXPIRY_DAYS = 30

/** A report leaves the queue only when the service has it. */
function* deliver({ id, event }: PendingPointsEvent, tag: string) {
  try {
    const { fetchTrackPointsEventsEndpoint } = yield* call(() => import('src/points/api'))
    yield* call(fetchTrackPointsEventsEndpoint, event)
    yield* put(pointsEventProcessed({ id }))
  } catch (error) {
    Logger.warn(tag, event.activityId, error)
  }
}

export function* sendPointsEvent(event: PointsEvent) {
  const tag = 'Points/saga@sendPointsEvent'
  if (!isPointsEnabled(tag)) return
  if ((yield* select(trackOnceActivitiesSelector))[event.activityId]) {
    return Logger.debug(tag, `Skipping already tracked activity: ${event.activityId}`)
  }
  const queue = yield* select(pendingPointsEventsSelector)
  if (queue.some((queued) => shallowEqual(queued.event, event))) {
    return Logger.debug(tag, `Skipping already pending tracked event: ${JSON.stringify(event)}`)
  }

  const entry = { id: randomUUID(), timestamp: new Date().toISOString(), event }
  yield* put(sendPointsEventStarted(entry))
  yield* call(deliver, entry, tag)
}

export function* sendPendingPointsEvents(queue: PendingPointsEvent[]) {
  const tag = 'Points/saga@sendPendingPointsEvents'
  if (!isPointsEnabled(tag)) return
  const now = Date.now()
  for (const entry of queue) {
    const wholeDays = Math.floor((now - Date.parse(entry.timestamp)) / ONE_DAY_IN_MILLIS)
    if (wholeDays > EXPIRY_DAYS) {
      yield* put(pointsEventProcessed({ id: entry.id }))
      Logger.debug(`${tag}/expiredEvent`, entry)
    } else {
      yield* call(deliver, entry, tag)
    }
  }
}
