import { Logger } from 'src/utils/Logger'
import { call } from 'typed-redux-saga'

type Worker<Args extends unknown[], Result = unknown> = (...args: Args) => Result

/** Wraps a handler so that its failure is logged and never stops the watcher that runs it. */
export function safely<Args extends unknown[]>(worker: Worker<Args>) {
  return function* (...args: Args) {
    try {
      yield* call(worker, ...args)
    } catch (error) {
      logUnhandled(error)
    }
  }
}

function logUnhandled(error: unknown) {
  try {
    Logger.error('utils/safely', 'Unhandled error in wrapped saga', error)
  } catch (loggingError) {
    try {
      console.error('Something is broken, this should never happen', error, loggingError)
    } catch {}
  }
}
