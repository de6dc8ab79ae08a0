import { Actions } from 'src/sentry/actions'
import { initializeSentryUserContext } from 'src/sentry/Sentry'
import { call, take } from 'typed-redux-saga'

/** The home tab asks for the user context each time it is mounted; the first time is enough. */
export function* sentrySaga() {
  yield* take(Actions.INITIALIZE_SENTRY_USER_CONTEXT)
  yield* call(initializeSentryUserContext)
}
