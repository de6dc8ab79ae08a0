/*
 * Gives a browser's answers to the questions that phones put to their native side. What the page
 * can't learn becomes "unknown" or -1, so the fields keep their types. The id is made once, kept
 * in the key-value store and shared by all who ask; knownUniqueId gives it without waiting, but
 * only after a readUniqueId has finished.
 */
import {
  brand,
  DeviceType,
  deviceType,
  manufacturer,
  modelName,
  osName,
  osVersion,
  totalMemory,
} from 'expo-device'
import { appInfo } from 'src/platform/appInfo'
import { keyValueStore } from 'src/platform/keyValueStore'
import { randomUUID } from 'src/platform/random'

type Facility = typeof import('./deviceInfo')

const UNKNOWN = 'unknown'
/**
 * Only some browsers have this memory field, and the standard types don't, hence the cast and the
 * optional reads below.
 */
const scriptMemory = performance as {
  memory?: { usedJSHeapSize: number; jsHeapSizeLimit: number }
}

const STORED_UNDER = 'deviceId'

async function readOrMakeId() {
  const stored = await keyValueStore.get(STORED_UNDER)
  if (stored) {
    return stored
  }
  const made = randomUUID()
  await keyValueStore.set(STORED_UNDER, made)
  return made
}

let reading: Promise<string> | undefined
let uniqueId = ''

/** A browser tells nobody who it is, so an id that stays in its storage stands in. */
export const readUniqueId: Facility['readUniqueId'] = async () => {
  // The promise itself is kept, so calls that overlap before anything is stored wait for one id
  // instead of each making and storing another.
  reading ??= readOrMakeId()
  uniqueId = await reading
  return uniqueId
}

export const knownUniqueId: Facility['knownUniqueId'] = () => uniqueId

export const isEmulator: Facility['isEmulator'] = async () => false

export const readUserAgent: Facility['readUserAgent'] = async () => navigator.userAgent

export const getDeviceInfo: Facility['getDeviceInfo'] = async () => {
  // Without an estimate, quota is -1 and so are both disk sizes. With a quota of 1000 and a usage
  // of 300, 700 are free.
  const { quota = -1, usage = 0 } = (await navigator.storage?.estimate?.()) ?? {}
  return {
    AppName: appInfo.name,
    Brand: brand ?? UNKNOWN,
    BuildNumber: appInfo.buildNumber,
    BundleId: appInfo.bundleId,
    Carrier: UNKNOWN,
    DeviceId: UNKNOWN,
    FirstInstallTime: -1,
    FontScale: 1,
    FreeDiskStorage: quota < 0 ? -1 : quota - usage,
    InstallReferrer: document.referrer || UNKNOWN,
    InstanceID: await readUniqueId(),
    LastUpdateTime: -1,
    Manufacturer: manufacturer ?? UNKNOWN,
    MaxMemory: scriptMemory.memory?.jsHeapSizeLimit ?? -1,
    Model: modelName ?? UNKNOWN,
    ReadableVersion: appInfo.version,
    SystemName: osName || UNKNOWN,
    SystemVersion: osVersion || UNKNOWN,
    TotalDiskCapacity: quota,
    TotalMemory: totalMemory ?? -1,
    UniqueID: await readUniqueId(),
    UserAgent: navigator.userAgent,
    Version: appInfo.version,
    isEmulator: false,
    isTablet: deviceType === DeviceType.TABLET,
    UsedMemory: scriptMemory.memory?.usedJSHeapSize ?? -1,
  }
}

/**
 * A browser's instance id is the same stored id, as in getDeviceInfo.
 */
export const readInstanceId = readUniqueId
