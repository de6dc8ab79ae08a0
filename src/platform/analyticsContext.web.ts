import type { NativeContextInfo } from '@segment/analytics-react-native'
import { NativeModules } from 'react-native'
import { appInfo } from 'src/platform/appInfo'

async function getContextInfo(): Promise<NativeContextInfo> {
  const Device = await import('expo-device')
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

/**
 * Takes the place of the client's native halves: the one that describes the device, and the one that tells
 * of links that opened the app.
 */
export function provideAnalyticsContext(): void {
  NativeModules.AnalyticsReactNative = { getContextInfo }
  NativeModules.Sovran = {
    getConstants: () => ({ ON_STORE_ACTION: 'on-store-action' }),
    addListener: () => {},
    removeListeners: () => {},
  }
}
