/*
 * Reads the app's name, version, build number and bundle id from the native side once, when the
 * module is first imported.
 */
import {
  getApplicationName,
  getBuildNumber,
  getBundleId,
  getVersion,
} from 'react-native-device-info'

interface AppInfo {
  name: string
  version: string
  buildNumber: string
  bundleId: string
}

/** What the installed app says of itself. */
export const appInfo: AppInfo = {
  name: getApplicationName(),
  version: getVersion(),
  buildNumber: getBuildNumber(),
  bundleId: getBundleId(),
}
