import type { SagaReturnType } from 'redux-saga/effects'
import { call, delay, race, type SagaGenerator } from 'typed-redux-saga'

// Durations are in ms.

export const pause = (duration = 0) => new Promise<void>((resolve) => setTimeout(resolve, duration))

/**
 * The pauses between tries, longer after each failure. By chance they are a little shorter, or all wallets would
 * storm a service together when it recovers.
 */
export const growingPause = (first: number, longest: number, growth = 2) => ({
  failures: 0,
  next() {
    return Math.min(first * growth ** this.failures++, longest) * (1 - Math.random() / 4)
  },
})

/** Gives nothing when the limit runs out first. The work goes on, and nobody hears of its end. */
export async function waitAtMost<Result>(
  limit: number,
  work: Promise<Result>
): Promise<Result | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined
  const timeout = new Promise<undefined>((resolve) => {
    timer = setTimeout(() => resolve(undefined), limit)
  })
  try {
    return await Promise.race([work, timeout])
  } finally {
    clearTimeout(timer)
  }
}

/** The same for workflows: gives nothing, and cancels the worker, when the limit runs out first. */
export function withTimeout<Args extends unknown[], Result>(
  limit: number,
  worker: (...args: Args) => Result,
  ...args: Args
) {
  return function* (): SagaGenerator<SagaReturnType<() => Result> | undefined> {
    const { result } = yield* race({ result: call(worker, ...args), timedOut: delay(limit) })
    return result as SagaReturnType<() => Result> | undefined
  }
}
