import { call } from 'typed-redux-saga'

/** For workflows: the request ends with the workflow that waits for it, as when `takeLatest` replaces it. */
export function* cancellable<Result>(ask: (signal: AbortSignal) => Promise<Result>) {
  const controller = new AbortController()
  try {
    return (yield* call(() => ask(controller.signal))) as Result
  } finally {
    controller.abort()
  }
}
