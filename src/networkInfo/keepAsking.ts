import type { Action } from '@reduxjs/toolkit'
import { setAppState } from 'src/app/actions'
import { appStateSelector } from 'src/app/selectors'
import { AppState } from 'src/app/types'
import { setNetworkConnectivity } from 'src/networkInfo/actions'
import { call, delay, put, race, select, take, takeLatest } from 'typed-redux-saga'

// What screens show is asked for again by these two, and so for as long as the app is in sight.

/** In ms. Doubles with each failure. */
const FIRST_PAUSE = 5000
const LONGEST_PAUSE = 5 * 60_000

/** By chance a little shorter, or all wallets would storm a service together when it recovers. */
export const longerPause = (pause: number) =>
  Math.min(2 * pause, LONGEST_PAUSE) * (1 - Math.random() / 4)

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
  let pause = FIRST_PAUSE
  while (true) {
    const isAnswered = yield* call(worker)
    if (isAnswered && !lifetime) return
    const hasReturned = yield* call(untilWorthAsking, isAnswered ? lifetime! : pause, !isAnswered)
    pause = isAnswered || hasReturned ? FIRST_PAUSE : longerPause(pause)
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
  let pause = FIRST_PAUSE
  yield* takeLatest([succeeded.type, failed.type], function* (outcome: Action) {
    const isMissing = failed.match(outcome)
    const time = isMissing ? pause : lifetime
    pause = isMissing ? longerPause(pause) : FIRST_PAUSE
    if (!time) return
    if (yield* call(untilWorthAsking, time, isMissing)) pause = FIRST_PAUSE
    yield* put(ask())
  })
}
