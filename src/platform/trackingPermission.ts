import {
  getTrackingPermissionsAsync,
  type PermissionResponse,
  requestTrackingPermissionsAsync,
} from 'expo-tracking-transparency'
import { Platform } from 'react-native'

/** `denied` can still be asked for; `blocked` can't any more. */
type TrackingPermissionStatus = 'granted' | 'denied' | 'blocked' | 'unavailable'

const statusOf = ({ granted, canAskAgain }: PermissionResponse): TrackingPermissionStatus =>
  granted ? 'granted' : canAskAgain ? 'denied' : 'blocked'

/** iOS asks the user before an app may link what it learns with other apps' data. */
export const trackingPermission = {
  isNeeded: Platform.OS === 'ios',
  status: async () => statusOf(await getTrackingPermissionsAsync()),
  request: async () => statusOf(await requestTrackingPermissionsAsync()),
}
