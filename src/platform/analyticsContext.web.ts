import type { NativeContextInfo } from '@segment/analytics-react-native'
import * as Device from 'expo-device'
import { NativeModules } from 'react-native'
import { appInfo } from 'src/platform/appInfo'

async function getContextInfo(): Promise<NativeContextInfo> {
  return {
    appName: appInfo.name,
    appVersion: appInfo.version,
    buildNumber: appInfo.buildNumber,
    bundleId: appInfo.bundleId,
    locale: navigator.language,
    networkType: 'unknown',
    osName: Device.osName ?? '',
    osVersion: Device.osVersion ?? '',
    screenWidth: window.screen.width,
    screenHeight: window.screen.height,
    timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    manufacturer: Device.manufacturer ?? '',
    model: Device.modelName ?? '',
    deviceName: '',
    deviceType: 'browser',
  }
}

/** Takes the place of the native half that the analytics client asks about the device. */
export function provideAnalyticsContext(): void {
  NativeModules.AnalyticsReactNative = { getContextInfo }
}
