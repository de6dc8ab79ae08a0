/*
 * Runs lazily loaded workers under real watchers in a small store. Dispatched requests go through
 * the saga, and the worker or the failure callback answers with an action that the reducer appends
 * to the state. The tests wait for that list, so they check order as well as content.
 */
import { configureStore, createAction, type UnknownAction } from '@reduxjs/toolkit'
import { waitFor } from '@testing-library/react'
import createSagaMiddleware from 'redux-saga'
import { lazily } from 'src/utils/lazily'
import { put, takeLatest, takeLeading } from 'typed-redux-saga'

const asked = createAction<number>('asked')
const done = createAction<number>('done')
const failed = createAction<number>('failed')
const code = {
  *work({ payload }: ReturnType<typeof asked>) {
    yield* put(done(payload))
  },
}
const failure = ({ payload }: ReturnType<typeof asked>) => [failed(payload)]
const offline = Object.assign(new Error('No connection'), { name: 'AsyncRequireError' })
/**
 * Only the first call rejects; later ones fall back to the implementation and deliver the code.
 */
const failsOnce = () => jest.fn(async () => code).mockRejectedValueOnce(offline)

function start(watch: typeof takeLeading, worker: (action: ReturnType<typeof asked>) => unknown) {
  const sagas = createSagaMiddleware()
  const store = configureStore({
    reducer: (seen: UnknownAction[] = [], action) =>
      done.match(action) || failed.match(action) ? [...seen, action] : seen,
    middleware: (defaults) => defaults().concat(sagas),
  })
  sagas.run(function* () {
    yield* watch(asked, worker)
  })
  return {
    ask: (number: number) => store.dispatch(asked(number)),
    sees: (...actions: UnknownAction[]) => waitFor(() => expect(store.getState()).toEqual(actions)),
  }
}

// Both actions come before the load resolves: takeLeading is still busy with 1 and drops 2, while
// takeLatest cancels 1 for 2.
test.each([
  ['takeLeading', 1, takeLeading],
  ['takeLatest', 2, takeLatest],
])('of two actions that come while the code loads, %s serves number %d', async (_, one, watch) => {
  const { ask, sees } = start(
    watch,
    lazily(async () => code, 'work', failure)
  )
  ask(1)
  ask(2)
  await sees(done(one))
  ask(3)
  await sees(done(one), done(3))
})

test("code that doesn't arrive is the feature's failure, and the next action tries again", async () => {
  const { ask, sees } = start(takeLeading, lazily(failsOnce(), 'work', failure))
  ask(1)
  // The failure must be seen before asking again, since takeLeading would drop an action that came
  // during the first load.
  await sees(failed(1))
  ask(2)
  await sees(failed(1), done(2))
})

test('work in the background waits for its code', async () => {
  // Without a failure callback the load goes through whenLoaded, so a single request is answered
  // although the first attempt rejects.
  const { ask, sees } = start(takeLeading, lazily(failsOnce(), 'work'))
  ask(1)
  await sees(done(1))
})
