/*
 * Settles the notification permission, then registers the device's push token for the account,
 * then listens for later tokens. A failed permission request is logged and doesn't keep the token
 * steps from running. The listener works outside the saga, through plain promises.
 */
import { updateAccountRegistration } from 'src/account/api'
import { getPushToken, handleUpdateAccountRegistration } from 'src/account/saga'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import { pushNotificationsPermissionChanged } from 'src/app/actions'
import {
  pushNotificationRequestedUnixTimeSelector,
  pushNotificationsEnabledSelector,
} from 'src/app/selectors'
import { pushMessages } from 'src/platform/pushMessages'
import { Logger } from 'src/utils/Logger'
import { retrieveSignedMessage } from 'src/web3/signedMessage'
import { call, put, select } from 'typed-redux-saga'

const TAG = 'firebase/firebase'

function* notePermission(enabled: boolean, requestedInApp: boolean) {
  AppAnalytics.track(AppEvents.push_notifications_permission_changed, { enabled })
  yield* put(pushNotificationsPermissionChanged(enabled, requestedInApp))
}

/**
 * Called from a callback that nobody awaits, so it catches its own errors. Without a signed
 * message nothing is sent.
 */
async function registerToken(address: string, fcmToken: string) {
  Logger.info(TAG, 'Cloud Messaging token refreshed')
  try {
    const signedMessage = await retrieveSignedMessage()
    if (signedMessage) await updateAccountRegistration(address, signedMessage, { fcmToken })
  } catch (error) {
    Logger.error(TAG, 'Unable to update cloud messaging token', error)
  }
}

/** @param waitForHome nobody is asked for the permission during the onboarding */
export function* initializeCloudMessaging(address: string, waitForHome: () => unknown) {
  const push = pushMessages()
  if (!push) return
  Logger.info(TAG, 'Initializing Firebase Cloud Messaging')

  const wasEnabled = yield* select(pushNotificationsEnabledSelector)
  // Someone who was asked before isn't asked again. The system's present answer is noted if it
  // differs from the store: true stored and false answered gives `notePermission(false, false)`.
  if (wasEnabled || (yield* select(pushNotificationRequestedUnixTimeSelector))) {
    const isEnabled = yield* call(push.isAllowed)
    if (isEnabled !== wasEnabled) yield* call(notePermission, isEnabled, false)
  } else {
    yield* call(waitForHome)
    Logger.info(TAG, 'requesting permission')
    try {
      yield* call(notePermission, yield* call(push.askPermission), true)
    } catch (error) {
      Logger.warn(TAG, 'Failed to request permission from the user', error)
    }
  }

  yield* call(push.register)
  const token = yield* call(getPushToken)
  // Without a token there is nothing to register yet; one that comes later goes through
  // `onNewToken`.
  if (token) {
    yield* call(handleUpdateAccountRegistration)
    push.shareToken(token)
  }
  push.createChannel()
  push.onNewToken((newToken) => {
    void registerToken(address, newToken)
    push.shareToken(newToken)
  })
}
