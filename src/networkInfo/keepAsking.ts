import type { Action } from '@reduxjs/toolkit'
import { setAppState } from 'src/app/actions'
import { appStateSelector } from 'src/app/selectors'
import { AppState } from 'src/app/types'
import { setNetworkConnectivity } from 'src/networkInfo/actions'
import { growingPause } from 'src/utils/waiting'
import { call, delay, put, race, select, take, takeLatest } from 'typed-redux-saga'

// What screens show is asked for again by these two, and so for as long as the app is in sight.

const pauseAfterFailure = () => growingPause(5000, 5 * 60_000)

const isReturn = (change: ReturnType<typeof setAppState | typeof setNetworkConnectivity>) =>
  setAppState.match(change) ? change.payload.state === 'active' : change.payload.connected

/**
 * Waits for that time, in ms, and for the app to be in sight.
 * @param isMissing ends the wait as soon as the user or the network is back. The outcome tells of that.
 */
function* untilWorthAsking(time: number, isMissing: boolean) {
  const since = Date.now()
  while (true) {
    // Timers stand still while the device sleeps, and its clock may be set back.
    const rest = time - Math.abs(Date.now() - since)
    const isInSight = (yield* select(appStateSelector)) === AppState.Active
    if (isInSight && rest < 0) return false
    const changed = take<ReturnType<typeof setAppState | typeof setNetworkConnectivity>>([
      setAppState,
      setNetworkConnectivity,
    ])
    const { change } = isInSight
      ? yield* race({ change: changed, isTime: delay(rest + 1) })
      : yield* race({ change: changed })
    const isBack = (yield* select(appStateSelector)) === AppState.Active
    if (isMissing && change && isReturn(change) && isBack) return true
  }
}

/**
 * Runs the worker again and again: less and less often while it gets no answer.
 * @param worker tells whether it got one
 * @param lifetime of an answer, in ms; without one a single answer will do
 */
export function* keepAsking(worker: () => Generator<unknown, boolean>, lifetime?: number) {
  const pause = pauseAfterFailure()
  while (true) {
    const isAnswered = yield* call(worker)
    if (isAnswered && !lifetime) return
    const time = isAnswered ? lifetime! : pause.next()
    const hasReturned = yield* call(untilWorthAsking, time, !isAnswered)
    if (isAnswered || hasReturned) pause.failures = 0
  }
}

interface Outcome {
  type: string
  match: (action: Action) => boolean
}

/** The same for what is asked for by an action, also by others: every outcome counts. */
export function* keepCurrent(
  ask: () => Action,
  { succeeded, failed, lifetime }: { succeeded: Outcome; failed: Outcome; lifetime?: number }
) {
  const pause = pauseAfterFailure()
  yield* takeLatest([succeeded.type, failed.type], function* (outcome: Action) {
    const isMissing = failed.match(outcome)
    const time = isMissing ? pause.next() : lifetime
    if (!isMissing) pause.failures = 0
    if (!time) return
    if (yield* call(untilWorthAsking, time, isMissing)) pause.failures = 0
    yield* put(ask())
  })
}
