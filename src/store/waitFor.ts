import type { StoreState } from 'src/store/StoreState'
import { isPresent } from 'src/utils/types'
import { select, take } from 'typed-redux-saga'

/** The selector's first value that is neither null nor absent; waits for it without a limit. */
export function* waitFor<T>(selector: (state: StoreState) => T) {
  while (true) {
    const value = yield* select(selector)
    if (isPresent(value)) {
      return value as NonNullable<T>
    }
    yield* take('*')
  }
}
