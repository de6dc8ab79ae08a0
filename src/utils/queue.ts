import { call, type SagaGenerator } from 'typed-redux-saga'

/** Takes a place: the turn begins when all before it have ended, and lasts until `end` is called. */
function line() {
  let last: Promise<unknown> = Promise.resolve()
  return () => {
    const begun = last
    let end = () => {}
    const ended = new Promise<void>((resolve) => {
      end = resolve
    })
    // One that gives up while it waits must not let later ones pass those before it.
    last = begun.then(() => ended)
    return { begun, end }
  }
}

/** What is handed to a queue runs in turn, also after something that has failed. */
export function queue() {
  const join = line()
  return async <Result>(work: () => Promise<Result>): Promise<Result> => {
    const { begun, end } = join()
    await begun
    try {
      return await work()
    } finally {
      end()
    }
  }
}

/** The same for workflows. */
export function sagaQueue() {
  const join = line()
  return <Args extends unknown[], Result>(worker: (...args: Args) => SagaGenerator<Result>) =>
    function* (...args: Args) {
      const { begun, end } = join()
      try {
        yield* call(() => begun)
        return yield* call(worker, ...args)
      } finally {
        end()
      }
    }
}
