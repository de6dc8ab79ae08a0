import { initializeSentryUserContext as userContextRequested } from 'src/sentry/actions'
import { initializeSentryUserContext } from 'src/sentry/Sentry'
import { call, take } from 'typed-redux-saga'

/** The home tab asks for the user context each time it is mounted; the first time is enough. */
export function* sentrySaga() {
  yield* take(userContextRequested)
  yield* call(initializeSentryUserContext)
}
