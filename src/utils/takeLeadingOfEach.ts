import type { Action } from '@reduxjs/toolkit'
import { call, takeEvery } from 'typed-redux-saga'

/**
 * Like `takeLeading`, but an action has to wait only for those with its own key: while one is worked on,
 * the next of that key is dropped, and those of other keys run beside it.
 */
export function takeLeadingOfEach<Taken extends Action>(
  pattern: { match: (action: Action) => action is Taken },
  keyOf: (action: Taken) => string,
  worker: (action: Taken) => unknown
) {
  const underWay = new Set<string>()
  return takeEvery(pattern.match, function* (action: Taken) {
    const key = keyOf(action)
    if (underWay.has(key)) return
    underWay.add(key)
    try {
      yield* call(worker, action)
    } finally {
      underWay.delete(key)
    }
  })
}
