/*
 * Turns push messages into alerts, links or screens. The watcher takes messages from one channel
 * in turn, while the message that started the app is handled beside it in a fork. Both paths end
 * in `handleNotification`, which decides by the receive state whether to show an alert or, once
 * the PIN is typed, to open something.
 */
import { buffers, eventChannel } from 'redux-saga'
import { showMessage } from 'src/alert/actions'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { AppEvents } from 'src/analytics/Events'
import { openUrl } from 'src/app/actions'
import { NotificationReceiveState, NotificationTypes } from 'src/firebase/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { untilPinIsTyped } from 'src/pincode/untilPinIsTyped'
import { type PushMessage, pushMessages } from 'src/platform/pushMessages'
import { TokenTransactionTypeV2, TransactionStatus } from 'src/transactions/types'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { nameOf } from 'src/utils/text'
import { getTokenId } from 'src/web3/getTokenId'
import { networkConfig } from 'src/web3/networkConfig'
import { call, fork, put, take } from 'typed-redux-saga'

const TAG = 'FirebaseNotifications'
const CHANNEL_TAG = 'firebase/firebase'

/** What a message carries beside its texts. */
export type PushNotificationData = Partial<Record<string, string>>

export function handlePaymentReceived(data: PushNotificationData) {
  const { sender, txHash, timestamp, blockNumber = '', tokenAddress, value, name, imageUrl } = data
  // A missing timestamp becomes NaN and is refused like the other missing fields. '1700000000000'
  // passes and is handed on as a number.
  if (!sender || !txHash || !value || !Number.isFinite(Number(timestamp))) {
    throw new Error('The message does not describe a payment')
  }
  const networkId = networkConfig.defaultNetworkId
  navigate(Screens.TransactionDetailsScreen, {
    transaction: {
      networkId,
      type: TokenTransactionTypeV2.Received,
      transactionHash: txHash,
      timestamp: Number(timestamp),
      block: blockNumber,
      address: sender.toLowerCase(),
      amount: { tokenId: getTokenId(networkId, tokenAddress), value, tokenAddress },
      metadata: { title: name && nameOf(name), image: imageUrl },
      fees: [],
      status: TransactionStatus.Complete,
    },
  })
}

export function* handleNotification(message: PushMessage, state: NotificationReceiveState) {
  const data = (message.data ?? {}) as PushNotificationData
  const { id, type, ou, openExternal } = data
  // The cast above checks nothing, so a field declared as text can hold an object. Such a message
  // ends here, before it is tracked. A missing field is undefined and passes.
  if ([id, type, ou].some((value) => typeof value === 'object')) {
    return Logger.error(TAG, 'Received invalid object data types from notifications', data)
  }
  AppAnalytics.track(AppEvents.push_notification_opened, { id, state, type })
  // The data are texts, so the comparison is with 'true'; the text 'false' would count as true by
  // itself.
  const open = ou ? openUrl(ou, openExternal === 'true', true) : null

  if (state === NotificationReceiveState.AppAlreadyOpen) {
    const { title, body } = message.notification ?? {}
    // Nobody is moved to another screen while using the app: the link becomes the alert's action.
    // With both texts the body is the message and the title its heading; a title alone is the
    // message. Without a title nothing is shown.
    if (title) yield* put(showMessage(body || title, undefined, null, open, body ? title : null))
    return
  }
  yield* call(untilPinIsTyped)
  // A link goes before the type: a payment message that has `ou` opens the link, not the payment's
  // details.
  if (open) {
    yield* put(open)
  } else if (type === NotificationTypes.PAYMENT_RECEIVED) {
    handlePaymentReceived(data)
  } else if (type === NotificationTypes.FIAT_CONNECT_KYC_APPROVED) {
    const { providerId = '', kycSchema = '' } = data
    navigate(Screens.FiatConnectRefetchQuote, { providerId, kycSchema })
  } else {
    Logger.info(TAG, `Got unknown notification type ${type}`)
  }
}

/** The message whose tap started the app. Its content stays out of the log: it names people. */
export function* checkInitialNotification() {
  const push = pushMessages()
  const message = push && (yield* call(push.readInitial))
  if (!message) return
  Logger.info(CHANNEL_TAG, 'App opened fresh via a notification')
  yield* call(handleNotification, message, NotificationReceiveState.AppColdStart)
}

/** The messages that come while the app is open, and those that are tapped while it is in the background. */
export function createFirebaseNotificationChannel() {
  const push = pushMessages()
  // The buffer grows, so messages that arrive while an earlier one waits for the PIN are kept in
  // their order.
  return eventChannel<{ message: PushMessage; stateType: NotificationReceiveState }>((emit) => {
    const stops = [
      push?.onMessage((message) => {
        Logger.info(CHANNEL_TAG, 'Notification received while open')
        emit({ message, stateType: NotificationReceiveState.AppAlreadyOpen })
      }),
      push?.onTap((message) => {
        Logger.info(CHANNEL_TAG, 'App opened via a notification')
        emit({ message, stateType: NotificationReceiveState.AppOpenedFromBackground })
      }),
    ]
    return () => {
      Logger.info(CHANNEL_TAG, 'Notification channel closed, resetting callbacks.')
      // Without push messages the entries are undefined, hence the optional call.
      for (const stop of stops) stop?.()
    }
  }, buffers.expanding())
}

/** The message that started the app, and each that comes or is tapped. A bad one ends nothing. */
export function* watchFirebaseNotificationChannel() {
  if (!pushMessages()) return
  const channel = createFirebaseNotificationChannel()
  Logger.debug(CHANNEL_TAG, 'Started channel watching')
  try {
    // Forked after the channel exists, so a starting message that waits for the PIN holds up
    // neither the listening nor the other messages.
    yield* fork(safely(checkInitialNotification))
    while (true) {
      const { message, stateType } = yield* take(channel)
      yield* call(safely(handleNotification), message, stateType)
    }
  } finally {
    // Reached on cancellation too; closing the channel removes the platform's callbacks.
    channel.close()
    Logger.debug(CHANNEL_TAG, 'Notification channel terminated')
  }
}
