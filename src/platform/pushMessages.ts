/*
 * Joins Firebase messaging and CleverTap in one client, which callers get only when a Firebase app
 * exists. Messages, taps and new tokens come from Firebase, while registering, sharing the token
 * and creating the channel go to CleverTap, and are skipped where it is absent.
 */
import { getApps } from '@react-native-firebase/app'
import {
  AuthorizationStatus,
  getInitialNotification,
  getMessaging,
  hasPermission,
  onMessage,
  onNotificationOpenedApp,
  onTokenRefresh,
  requestPermission,
} from '@react-native-firebase/messaging'
// biome-ignore lint/correctness/useReactNativePlatformComponents: it is called on Android alone
import { PermissionsAndroid, Platform } from 'react-native'
import { cleverTap } from 'src/platform/cleverTap'
import { isEmulator } from 'src/platform/deviceInfo'

export interface PushMessage {
  notification?: { title?: string; body?: string }
  data?: Record<string, unknown>
}

type Listener<Value> = (value: Value) => void

const isAndroid = Platform.OS === 'android'

const client = {
  // Whatever isn't a denial counts, so this is also true before the user has been asked.
  isAllowed: async () => (await hasPermission(getMessaging())) !== AuthorizationStatus.DENIED,
  async askPermission() {
    // Android has a runtime permission for notifications from API level 33 on; older versions take
    // the Firebase call below.
    if (isAndroid && Number(Platform.Version) >= 33) {
      return (
        (await PermissionsAndroid.request('android.permission.POST_NOTIFICATIONS')) === 'granted'
      )
    }
    // Stricter than isAllowed: a provisional authorization gives false here and true there.
    return (await requestPermission(getMessaging())) === AuthorizationStatus.AUTHORIZED
  },
  async register() {
    if (!(await isEmulator())) cleverTap?.registerForPush()
  },
  /** Lets the engagement service send to this phone too. */
  shareToken(token: string) {
    if (isAndroid) cleverTap?.setFCMPushToken(token)
  },
  createChannel() {
    if (!isAndroid) return
    cleverTap?.createNotificationChannel(
      'CleverTapChannelId',
      'CleverTap',
      'default channel',
      5,
      true
    )
  },
  // This and the next two return Firebase's function that ends the subscription.
  onNewToken: (listener: Listener<string>) => onTokenRefresh(getMessaging(), listener),
  onMessage: (listener: Listener<PushMessage>) => onMessage(getMessaging(), listener),
  onTap: (listener: Listener<PushMessage>) => onNotificationOpenedApp(getMessaging(), listener),
  /** The message whose tap started the app. */
  readInitial: (): Promise<PushMessage | null> => getInitialNotification(getMessaging()),
}

/** None in a build without a Firebase project. */
export const pushMessages = () => (getApps().length > 0 ? client : undefined)
