/*
 * Starts the Firebase work: the sign-in with cloud messaging, the language sync and the watching
 * of push messages. `firebaseSaga` spawns these apart, so the failure of one doesn't end the
 * others. They meet through `firebaseAuthorized` and the home visit, which the shared set
 * `dispatched` remembers for sagas that begin to wait late.
 */
import { handleUpdateAccountRegistration } from 'src/account/saga'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { FIREBASE_ENABLED, isE2EEnv } from 'src/config'
import { firebaseAuthorized } from 'src/firebase/actions'
import { visitHome } from 'src/home/actions'
import { setLanguage } from 'src/i18n/slice'
import { keepAsking } from 'src/networkInfo/keepAsking'
import { afterFirstScreen } from 'src/platform/afterFirstScreen'
import { whenLoaded } from 'src/platform/whenLoaded'
import { Logger } from 'src/utils/Logger'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { getAccount } from 'src/web3/saga'
import { call, put, spawn, take, takeEvery } from 'typed-redux-saga'

const TAG = 'firebase/saga'

/** Most outages are over before. Later attempts are silent. */
const ATTEMPTS_UNTIL_TOLD = 3

const remembered = [firebaseAuthorized.type, visitHome.type]
const dispatched = new Set<string>()

/** Waits for the action, unless it was dispatched earlier in this run. */
export function* takeWithInMemoryCache(type: (typeof remembered)[number]) {
  // A bare `take` sees only future actions, so a saga that came after the action would wait for
  // another one.
  if (!dispatched.has(type)) yield* take(type)
}

export function* waitForFirebaseAuth() {
  yield* call(takeWithInMemoryCache, firebaseAuthorized.type)
}

const waitForHome = () => takeWithInMemoryCache(visitHome.type)

const initializeCloudMessaging = lazily(
  () => import('src/firebase/messagingSaga'),
  'initializeCloudMessaging'
)

/** Without a wallet there is nothing that a message could be about. */
function* watchPushMessages() {
  yield* call(getAccount)
  yield* call(afterFirstScreen)
  yield* call(
    lazily(() => import('src/firebase/notificationsSaga'), 'watchFirebaseNotificationChannel')
  )
}

const loadClient = () =>
  Promise.all([import('src/firebase/auth'), import('src/platform/realtimeDatabase')])

export function* initializeFirebase() {
  const address = yield* call(getAccount)
  if (isE2EEnv) return
  if (!FIREBASE_ENABLED) {
    Logger.info(TAG, 'Firebase disabled')
    yield* put(showError(ErrorMessages.FIREBASE_DISABLED))
    return
  }
  yield* call(afterFirstScreen)
  const [{ initializeAuth }, { realtimeDatabase }] = yield* call(() => whenLoaded(loadClient))
  if (!realtimeDatabase.address()) {
    Logger.info(TAG, 'Firebase is off: the build knows no database')
    return
  }
  Logger.info(TAG, 'Firebase enabled')
  let attempt = 0
  yield* call(keepAsking, function* () {
    attempt++
    try {
      Logger.info(TAG, `Attempt ${attempt} to initialize db ${realtimeDatabase.address()}`)
      yield* call(initializeAuth, address)
      // Dispatched before messaging, which may wait for the home screen, so that those who need
      // only the sign-in can go on. If messaging then throws, the next attempt repeats the sign-in
      // and this action.
      yield* put(firebaseAuthorized())
      yield* call(initializeCloudMessaging, address, waitForHome)
      Logger.info(TAG, 'Firebase initialized')
      return true
    } catch (error) {
      // Equality makes the error appear once: attempts 1 and 2 fail silently, 3 is told, 4 and
      // later are silent again.
      if (attempt === ATTEMPTS_UNTIL_TOLD) {
        Logger.error(TAG, 'Error while initializing firebase', error)
        yield* put(showError(ErrorMessages.FIREBASE_FAILED))
      }
      return false
    }
  })
}

/** Push messages are written in the language that the app's API knows. */
export function* syncLanguageSelection() {
  // Passes at once after the sign-in; a language chosen earlier is sent when the sign-in succeeds.
  yield* call(waitForFirebaseAuth)
  yield* call(handleUpdateAccountRegistration)
}

export function* watchLanguage() {
  yield* takeEvery(setLanguage, safely(syncLanguageSelection))
}

export function* firebaseSaga() {
  // The set belongs to the module and outlives the saga, so a restart would otherwise take an old
  // sign-in for a new one.
  dispatched.clear()
  // Has to come before the spawns, or an action dispatched by them could be missed.
  yield* takeEvery(remembered, ({ type }) => void dispatched.add(type))
  yield* spawn(safely(initializeFirebase))
  yield* spawn(watchLanguage)
  if (FIREBASE_ENABLED) yield* spawn(safely(watchPushMessages))
}
