import * as SecureStore from 'expo-secure-store'
import { Platform } from 'react-native'
import * as RNKeychain from 'react-native-keychain'
import type { BiometryType } from 'src/platform/BiometryType'

export interface KeychainItemOptions {
  /**
   * Each reading asks for biometry, for which the phone's own code is no substitute. The item is gone
   * once another finger or face is enrolled.
   */
  boundToBiometry?: boolean
  /** What the phone's prompt says when it asks for biometry. */
  prompt?: { title: string; cancel: string }
}

/**
 * The device's store for secrets: texts by name, readable on this device only, and on iOS only while it
 * is unlocked. An app that dies in the middle of a change may leave it half made: iOS removes an item
 * before it writes over it, and Android removes an item's key before the item, which then can't be read.
 */
export interface Keychain {
  /** Whether writing an item that is bound to biometry asks for it too. */
  asksWhenWriting?: boolean
  /** Replaces an earlier value. Gives false when the keychain refuses. */
  write(name: string, value: string, options?: KeychainItemOptions): Promise<boolean>
  read(name: string, options?: KeychainItemOptions): Promise<string | null>
  remove(name: string): Promise<void>
  /** The names of the items that can be read without biometry; others may be among them. */
  list(): Promise<string[]>
  /** Null when the device has none, or none that the owner has set up. */
  getSupportedBiometryType(): Promise<BiometryType | null>
}

const USER_NAME = 'CELO'

const isAndroid = Platform.OS === 'android'

/**
 * On Android the items that are bound to biometry are kept by another library. The keys of
 * react-native-keychain open there for five seconds after the phone was unlocked in any way.
 */
const androidBiometry = {
  write: (name: string, value: string, { prompt }: KeychainItemOptions) =>
    SecureStore.setItemAsync(plainName(name), value, {
      requireAuthentication: true,
      authenticationPrompt: prompt?.title,
    }),
  read: (name: string, { prompt }: KeychainItemOptions) =>
    SecureStore.getItemAsync(plainName(name), { authenticationPrompt: prompt?.title }),
  remove: (name: string) => SecureStore.deleteItemAsync(plainName(name)),
}

/** `SecureStore` refuses other characters, even when it is only asked for an item. */
const plainName = (name: string) => name.replace(/[^\w.-]/g, '_')

export const keychain: Keychain = {
  asksWhenWriting: isAndroid,
  async write(name, value, options = {}) {
    if (isAndroid && options.boundToBiometry) {
      await androidBiometry.write(name, value, options)
      await RNKeychain.resetGenericPassword({ service: name }) // earlier versions kept it there
      return true
    }
    const result = await RNKeychain.setGenericPassword(USER_NAME, value, {
      service: name,
      accessible: RNKeychain.ACCESSIBLE.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
      ...(options.boundToBiometry
        ? { accessControl: RNKeychain.ACCESS_CONTROL.BIOMETRY_CURRENT_SET }
        : { storage: RNKeychain.STORAGE_TYPE.AES_GCM_NO_AUTH }),
      authenticationPrompt: options.prompt,
    })
    return result !== false
  },
  async read(name, options = {}) {
    const item = await RNKeychain.getGenericPassword({
      service: name,
      authenticationPrompt: options.prompt,
    })
    if (item) return item.password
    return isAndroid ? androidBiometry.read(name, options) : null
  },
  async remove(name) {
    await RNKeychain.resetGenericPassword({ service: name })
    if (isAndroid) await androidBiometry.remove(name)
  },
  async list() {
    const names = await RNKeychain.getAllGenericPasswordServices({ skipUIAuth: true })
    if (!isAndroid) return names
    // Android lists the ciphers' keys; one whose item was never written is no item.
    const exist = await Promise.all(
      names.map((name) => RNKeychain.hasGenericPassword({ service: name }))
    )
    return names.filter((_, index) => exist[index])
  },
  getSupportedBiometryType: async () =>
    (await RNKeychain.getSupportedBiometryType()) as BiometryType | null,
}
