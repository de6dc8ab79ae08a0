import type { Action } from '@reduxjs/toolkit'
import { whenLoaded } from 'src/platform/whenLoaded'
import { Logger } from 'src/utils/Logger'
import { call, put } from 'typed-redux-saga'

type Worker = (...args: never[]) => unknown

/**
 * A worker whose code loads when its action first comes. The watcher starts with the app and treats the
 * loading as a part of the work: `takeLeading` drops a second tap meanwhile, `takeLatest` cancels.
 * src/import/saga.ts is an example.
 *
 * The first time, the worker begins later than its action, and can't `take` what came in between.
 *
 * @param failure What to dispatch when the code can't be had; the next action tries again. Leave it out
 * for work in the background, which waits until the code arrives.
 */
export function lazily<Name extends string, Module extends Record<Name, Worker>>(
  load: () => Promise<Module>,
  name: Name,
  failure?: (...args: Parameters<Module[Name]>) => Action[]
) {
  let worker: Worker | undefined
  return function* (...args: Parameters<Module[Name]>) {
    try {
      worker ??= (yield* call(
        async () => (await (failure ? load() : whenLoaded(load)))[name]
      )) as Worker
    } catch (error) {
      Logger.error('utils/lazily', `Could not load ${name}`, error)
      for (const action of failure?.(...args) ?? []) yield* put(action)
      return
    }
    yield* call(worker as (...given: unknown[]) => unknown, ...args)
  }
}
