import { call, takeEvery } from 'typed-redux-saga'

/** ms within which several places ask for the same, as at the start. */
const BURST = 2000

/**
 * Like `takeLeading`, for a worker that reads what may change meanwhile: when it was asked for once more
 * while it ran, it runs once more.
 */
export function takeLeadingThenLast(pattern: { type: string }[], worker: () => unknown) {
  let since: number | undefined
  let isOutdated = false
  const types = pattern.map(({ type }) => type)
  return takeEvery(types, function* () {
    if (since !== undefined) {
      isOutdated ||= Math.abs(Date.now() - since) > BURST
      return
    }
    try {
      do {
        since = Date.now()
        isOutdated = false
        yield* call(worker)
      } while (isOutdated)
    } finally {
      since = undefined
    }
  })
}
