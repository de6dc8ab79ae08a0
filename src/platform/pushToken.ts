import { getApps } from '@react-native-firebase/app'
import { getMessaging, getToken } from '@react-native-firebase/messaging'
import { isEmulator } from 'src/platform/deviceInfo'

/** Where push messages for this device go. Nothing on emulators, and without a Firebase project. */
export async function readPushToken(): Promise<string | null> {
  return getApps().length === 0 || (await isEmulator()) ? null : getToken(getMessaging())
}
