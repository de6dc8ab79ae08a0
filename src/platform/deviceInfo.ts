import * as Device from 'react-native-device-info'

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

/** Stays the same while the app, or on iOS any app of its maker, is installed. */
export const readUniqueId = (): Promise<string> => Device.getUniqueId()

/** The same for those who can't wait; in a browser it is empty until it has been read once. */
export const knownUniqueId = (): string => Device.getUniqueIdSync()

export const readInstanceId = (): Promise<string> => Device.getInstanceId()

export const isEmulator = (): Promise<boolean> => Device.isEmulator()

export const readUserAgent = (): Promise<string> => Device.getUserAgent()

export async function getDeviceInfo(): Promise<DeviceInfo> {
  return {
    AppName: Device.getApplicationName(),
    Brand: Device.getBrand(),
    BuildNumber: Device.getBuildNumber(),
    BundleId: Device.getBundleId(),
    Carrier: await Device.getCarrier(),
    DeviceId: Device.getDeviceId(),
    FirstInstallTime: await Device.getFirstInstallTime(),
    FontScale: await Device.getFontScale(),
    FreeDiskStorage: await Device.getFreeDiskStorage(),
    InstallReferrer: await Device.getInstallReferrer(),
    InstanceID: await Device.getInstanceId(),
    LastUpdateTime: await Device.getLastUpdateTime(),
    Manufacturer: await Device.getManufacturer(),
    MaxMemory: await Device.getMaxMemory(),
    Model: Device.getModel(),
    ReadableVersion: Device.getReadableVersion(),
    SystemName: Device.getSystemName(),
    SystemVersion: Device.getSystemVersion(),
    TotalDiskCapacity: await Device.getTotalDiskCapacity(),
    TotalMemory: await Device.getTotalMemory(),
    UniqueID: await Device.getUniqueId(),
    UserAgent: await Device.getUserAgent(),
    Version: Device.getVersion(),
    isEmulator: await Device.isEmulator(),
    isTablet: Device.isTablet(),
    UsedMemory: await Device.getUsedMemory(),
  }
}
