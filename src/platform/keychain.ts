import { Platform } from 'react-native'
import * as RNKeychain from 'react-native-keychain'
import type { BiometryType } from 'src/app/types'

export interface KeychainItemOptions {
  /**
   * Each reading asks for biometry; writing and removing never do. On iOS the item can't be read any
   * more once another finger or face is enrolled. Android's keys outlive that.
   */
  boundToBiometry?: boolean
  /** What the phone's prompt says when reading asks for biometry. */
  prompt?: { title: string; cancel: string }
}

/**
 * The device's store for secrets: texts by name, readable on this device only and only while it is
 * unlocked. On iOS a write over an existing item removes that first, so an app that dies in between
 * leaves neither value.
 */
export interface Keychain {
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

export const keychain: Keychain = {
  async write(name, value, options = {}) {
    const result = await RNKeychain.setGenericPassword(USER_NAME, value, {
      service: name,
      accessible: RNKeychain.ACCESSIBLE.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
      ...(options.boundToBiometry
        ? {
            accessControl: RNKeychain.ACCESS_CONTROL.BIOMETRY_CURRENT_SET,
            securityLevel: RNKeychain.SECURITY_LEVEL.SECURE_SOFTWARE,
            // Android's other cipher for such items asks for biometry when writing, too.
            storage: RNKeychain.STORAGE_TYPE.RSA,
          }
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
    return item ? item.password : null
  },
  async remove(name) {
    await RNKeychain.resetGenericPassword({ service: name })
  },
  async list() {
    const names = await RNKeychain.getAllGenericPasswordServices({ skipUIAuth: true })
    if (Platform.OS !== 'android') return names
    // Android lists the ciphers' keys; one whose item was never written is no item.
    const exist = await Promise.all(
      names.map((name) => RNKeychain.hasGenericPassword({ service: name }))
    )
    return names.filter((_, index) => exist[index])
  },
  getSupportedBiometryType: async () =>
    (await RNKeychain.getSupportedBiometryType()) as BiometryType | null,
}
