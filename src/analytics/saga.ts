import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { getCurrentUserTraits, type UserTraits } from 'src/analytics/selectors'
import { getMultichainFeatures } from 'src/statsig'
import { Logger } from 'src/utils/Logger'
import { select, spawn, take } from 'typed-redux-saga'

const TAG = 'analytics/saga'

const isEqual = (a: UserTraits, b: UserTraits) => {
  const names = Object.keys(a)
  return names.length === Object.keys(b).length && names.every((name) => a[name] === b[name])
}

/** Tells the service who the user is, and again whenever that has changed. */
export function* updateUserTraits() {
  let identified: UserTraits | undefined
  let hasFailed = false
  while (true) {
    try {
      const traits = yield* select(getCurrentUserTraits, getMultichainFeatures().showBalances)
      if (!identified || (traits !== identified && !isEqual(traits, identified))) {
        AppAnalytics.identify(traits.walletAddress, traits)
        identified = traits
      }
      hasFailed = false
    } catch (error) {
      // One odd token must not end this for the rest of the run, nor fill the log at every action.
      if (!hasFailed) {
        Logger.error(TAG, 'Could not compute the user traits', error)
      }
      hasFailed = true
    }
    yield* take('*')
  }
}

export function* analyticsSaga() {
  yield* spawn(updateUserTraits)
}
