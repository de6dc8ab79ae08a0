import Constants from 'expo-constants'
import { buildSetting } from 'src/buildSettings'

const version = Constants.expoConfig?.version ?? ''

/** Nothing is installed in a browser, so the build speaks for itself. */
export const appInfo: typeof import('./appInfo').appInfo = {
  name: Constants.expoConfig?.name ?? '',
  version,
  buildNumber: version,
  bundleId: buildSetting('APP_BUNDLE_ID') ?? '',
}
