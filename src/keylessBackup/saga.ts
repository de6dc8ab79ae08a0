import type { Action } from '@reduxjs/toolkit'
import { cloudBackupCompletedSelector } from 'src/account/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents } from 'src/analytics/Events'
import { checkKeylessBackup } from 'src/keylessBackup/actions'
import {
  appKeyshareIssued,
  auth0SignInCompleted,
  deleteKeylessBackupFailed,
  deleteKeylessBackupStarted,
  keylessBackupBail,
  keylessBackupFailed,
  keylessBackupStarted,
  torusKeyshareIssued,
} from 'src/keylessBackup/slice'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { networkConfig } from 'src/web3/networkConfig'
import { call, put, retry, select, takeLatest, takeLeading } from 'typed-redux-saga'

const TAG = 'keylessBackup/saga'

/** The line often drops while the app comes back from the sign-in, and then there is time: the number is typed. */
const KEYSHARE_TRIES = 3
const KEYSHARE_RETRY_INTERVAL = 2000 // ms

/** Fetches the e-mail's share while the user proves their phone number. */
function* handleAuth0SignInCompleted(action: Action) {
  if (!auth0SignInCompleted.match(action)) return
  try {
    const { getTorusPrivateKey } = yield* call(() => import('src/keylessBackup/torus'))
    const keyshare = yield* retry(KEYSHARE_TRIES, KEYSHARE_RETRY_INTERVAL, getTorusPrivateKey, {
      verifier: networkConfig.web3AuthVerifier,
      jwt: action.payload.idToken,
    })
    yield* put(torusKeyshareIssued({ keyshare }))
  } catch (error) {
    Logger.error(TAG, 'Error getting Torus private key from auth0 jwt', ensureError(error))
    AppAnalytics.track(KeylessBackupEvents.cab_get_torus_keyshare_failed)
    yield* put(keylessBackupFailed())
  }
}

const loadWorkers = () => import('src/keylessBackup/backupSaga')
const handleAppKeyshareIssued = lazily(loadWorkers, 'handleAppKeyshareIssued', () => [
  keylessBackupFailed(),
])
const handleDeleteKeylessBackup = lazily(loadWorkers, 'handleDeleteKeylessBackup', () => [
  deleteKeylessBackupFailed(),
])
const noticeDeletion = lazily(loadWorkers, 'noticeDeletion')

function* handleCheckKeylessBackup() {
  if (yield* select(cloudBackupCompletedSelector)) yield* call(noticeDeletion)
}

export function* keylessBackupSaga() {
  // Each of these cancels the retrieval under way, whose share would be taken for that of the next run.
  yield* takeLatest(
    [auth0SignInCompleted, keylessBackupStarted, keylessBackupBail],
    safely(handleAuth0SignInCompleted)
  )
  yield* takeLeading(appKeyshareIssued, safely(handleAppKeyshareIssued))
  yield* takeLeading(deleteKeylessBackupStarted, safely(handleDeleteKeylessBackup))
  yield* takeLeading(checkKeylessBackup, safely(handleCheckKeylessBackup))
}
