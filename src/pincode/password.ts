// The password that encrypts the keychain's secrets: the pepper, a random text of this device, followed by the PIN.

import { sha256 } from '@noble/hashes/sha2'
import { bytesToHex, hexToBytes } from '@noble/hashes/utils'
import {
  DEFAULT_CACHE_ACCOUNT,
  getCachedPasswordHash,
  getCachedPepper,
  getCachedPin,
  setCachedPasswordHash,
  setCachedPepper,
} from 'src/pincode/PasswordCache'
import { randomBytes } from 'src/platform/random'
import { retrieveStoredItem, storeItem } from 'src/storage/keychain'
import { Logger } from 'src/utils/Logger'
import { isValidAddress, normalizeAddress } from 'src/web3/address'

const TAG = 'pincode/authentication'

export const PEPPER_STORAGE_KEY = 'PEPPER'
const PEPPER_BYTES = 64

let loadingPepper: Promise<string> | undefined

async function loadPepper(): Promise<string> {
  const stored = await retrieveStoredItem(PEPPER_STORAGE_KEY)
  if (stored) {
    return stored
  }
  Logger.debug(TAG, 'No stored pepper, generating new pepper and storing it to the keychain')
  const pepper = bytesToHex(randomBytes(PEPPER_BYTES))
  await storeItem({ key: PEPPER_STORAGE_KEY, value: pepper })
  return pepper
}

export async function retrieveOrGeneratePepper(account = DEFAULT_CACHE_ACCOUNT): Promise<string> {
  const cached = getCachedPepper(account)
  if (cached) {
    return cached
  }
  loadingPepper ??= loadPepper().finally(() => {
    loadingPepper = undefined
  })
  const pepper = await loadingPepper
  setCachedPepper(account, pepper)
  return pepper
}

export const getPasswordForPin = async (pin: string) => (await retrieveOrGeneratePepper()) + pin

/** Whether a password is made of the PIN that was chosen or typed last, as long as that is remembered. */
export function isOfLastPin(password: string): boolean {
  const pin = getCachedPin(DEFAULT_CACHE_ACCOUNT)
  return !pin || password.endsWith(pin)
}

/** The digits of the PIN count as hex digits, like those of the pepper before them. */
const getPasswordHash = (password: string) => bytesToHex(sha256(hexToBytes(password)))

export { getPasswordHash as _getPasswordHash }

export const getPasswordHashForPin = async (pin: string) =>
  getPasswordHash(await getPasswordForPin(pin))

/** The address follows. */
export const PASSWORD_HASH_PREFIX = 'PASSWORD_HASH-'

export function passwordHashStorageKey(account: string): string {
  if (!isValidAddress(account)) {
    throw new Error('Expecting valid address for computing storage key')
  }
  return `${PASSWORD_HASH_PREFIX}${normalizeAddress(account)}`
}

export async function storePasswordHash(hash: string, account: string): Promise<void> {
  await storeItem({ key: passwordHashStorageKey(account), value: hash })
  setCachedPasswordHash(account, hash)
}

export async function retrievePasswordHash(account: string): Promise<string | null> {
  const cached = getCachedPasswordHash(account)
  if (cached) {
    return cached
  }
  const tag = `${TAG}@retrievePasswordHash`
  let hash: string | null
  try {
    hash = await retrieveStoredItem(passwordHashStorageKey(account))
  } catch (error) {
    Logger.error(tag, 'Error retrieving hash', error, true)
    return null
  }
  if (!hash) {
    Logger.warn(tag, 'No password hash found in store')
    return null
  }
  setCachedPasswordHash(account, hash)
  return hash
}
