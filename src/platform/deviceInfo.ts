import * as Application from 'expo-application'
import * as Cellular from 'expo-cellular'
import Constants from 'expo-constants'
import * as Device from 'expo-device'
import { Paths } from 'expo-file-system'
import { PixelRatio, Platform } from 'react-native'
import { appInfo } from 'src/platform/appInfo'
import { installationId } from 'src/platform/installationId'

/** Facts of the device and the app. Sizes are in bytes, times in ms. */
export interface DeviceInfo {
  AppName: string
  Brand: string
  BuildNumber: string
  BundleId: string
  Carrier: string
  DeviceId: string
  FirstInstallTime: number
  FontScale: number
  FreeDiskStorage: number
  InstallReferrer: string
  InstanceID: string
  LastUpdateTime: number
  Manufacturer: string
  MaxMemory: number
  Model: string
  ReadableVersion: string
  SystemName: string
  SystemVersion: string
  TotalDiskCapacity: number
  TotalMemory: number
  UniqueID: string
  UserAgent: string
  Version: string
  isEmulator: boolean
  isTablet: boolean
  UsedMemory: number
}

const UNKNOWN = 'unknown'
const isAndroid = Platform.OS === 'android'
const scriptMemory = performance as { memory?: { usedJSHeapSize?: number } }

let uniqueId: string | undefined

/** Stays the same while the app, or on iOS any app of its maker, is installed. */
export async function readUniqueId(): Promise<string> {
  uniqueId ??=
    (isAndroid ? Application.getAndroidId() : await Application.getIosIdForVendorAsync()) ??
    (await installationId())
  return uniqueId
}

/** The same for those who can't wait; empty until it has been read once. */
export const knownUniqueId = (): string => uniqueId ?? ''

export const isEmulator = !Device.isDevice

export const readUserAgent = async (): Promise<string> =>
  (await Constants.getWebViewUserAgentAsync()) ?? UNKNOWN

/** Where the installation came from. Phones without the Play Store have nobody to ask. */
const readInstallReferrer = () =>
  isAndroid ? Application.getInstallReferrerAsync().catch(() => UNKNOWN) : UNKNOWN

export async function getDeviceInfo(): Promise<DeviceInfo> {
  const installed = (await Application.getInstallationTimeAsync()).getTime()
  return {
    AppName: appInfo.name,
    Brand: Device.brand ?? UNKNOWN,
    BuildNumber: appInfo.buildNumber,
    BundleId: appInfo.bundleId,
    Carrier: (await Cellular.getCarrierNameAsync()) ?? UNKNOWN,
    DeviceId: (isAndroid ? Device.designName : Device.modelId) ?? UNKNOWN,
    FirstInstallTime: installed,
    FontScale: PixelRatio.getFontScale(),
    FreeDiskStorage: Paths.availableDiskSpace,
    InstallReferrer: await readInstallReferrer(),
    InstanceID: await installationId(),
    LastUpdateTime: isAndroid ? (await Application.getLastUpdateTimeAsync()).getTime() : installed,
    Manufacturer: Device.manufacturer ?? UNKNOWN,
    MaxMemory: isAndroid ? await Device.getMaxMemoryAsync() : -1,
    Model: Device.modelName ?? UNKNOWN,
    ReadableVersion: `${appInfo.version}.${appInfo.buildNumber}`,
    SystemName: Device.osName ?? UNKNOWN,
    SystemVersion: Device.osVersion ?? UNKNOWN,
    TotalDiskCapacity: Paths.totalDiskSpace,
    TotalMemory: Device.totalMemory ?? -1,
    UniqueID: await readUniqueId(),
    UserAgent: await readUserAgent(),
    Version: appInfo.version,
    isEmulator,
    isTablet: Device.deviceType === Device.DeviceType.TABLET,
    UsedMemory: scriptMemory.memory?.usedJSHeapSize ?? -1,
  }
}
