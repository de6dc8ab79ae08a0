import Constants from 'expo-constants'
import { buildSetting } from 'src/buildSettings'

/** Nothing is installed in a browser, so the build speaks for itself. */
export const appInfo: typeof import('./appInfo').appInfo = {
  name: Constants.expoConfig?.name ?? '',
  version: Constants.expoConfig?.version ?? '',
  buildNumber: buildSetting('BUILD_NUMBER') ?? '1',
  bundleId: buildSetting('APP_BUNDLE_ID') ?? '',
}
