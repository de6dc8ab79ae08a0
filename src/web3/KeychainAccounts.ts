import { ErrorMessages } from 'src/alert/ErrorMessages'
import { aesDecrypt, aesEncrypt } from 'src/storage/aes'
import {
  type Items,
  listStoredItems,
  retrieveReadableItem,
  storeItem,
  storeItemsTogether,
} from 'src/storage/keychain'
import { Logger } from 'src/utils/Logger'
import { startStopwatch } from 'src/utils/stopwatch'
import { isValidAddress, normalizeAddress, normalizeAddressWith0x } from 'src/web3/address'
import { ACCOUNT_STORAGE_KEY_PREFIX } from 'src/web3/constants'
import { generateKeysFromMnemonic, loadKeys } from 'src/web3/keyDerivation'
import { findPhrase, getStoredMnemonic } from 'src/web3/storedPhrases'
import type { KeychainAccount } from 'src/web3/types'
import type { Hex, LocalAccount, PrivateKeyAccount } from 'viem'

const TAG = 'web3/KeychainAccounts'

// The keys' items in the keychain

/** "account--", the time of creation, "--" and the address without "0x". */
function accountStorageKey({ address, createdAt }: KeychainAccount): string {
  if (!isValidAddress(address)) {
    throw new Error('Expecting valid address for computing storage key')
  }
  return `${ACCOUNT_STORAGE_KEY_PREFIX}${createdAt.toISOString()}--${normalizeAddress(address)}`
}

export const encryptPrivateKey = (privateKey: string, password: string) =>
  aesEncrypt(privateKey, password)

export function decryptPrivateKey(encrypted: string, password: string): string | null {
  try {
    return aesDecrypt(encrypted, password)
  } catch {
    Logger.warn(TAG, 'Failed to decrypt private key') // the password is wrong
    return null
  }
}

const storePrivateKey = (privateKey: string, account: KeychainAccount, password: string) =>
  storeItem({ key: accountStorageKey(account), value: encryptPrivateKey(privateKey, password) })

async function addressOf(privateKey: string) {
  const { privateKeyToAddress } = await loadKeys()
  return normalizeAddressWith0x(privateKeyToAddress(privateKey))
}

async function isKeyOf(account: KeychainAccount, privateKey: string): Promise<boolean> {
  const { privateKeyToAddress } = await loadKeys()
  try {
    return normalizeAddress(privateKeyToAddress(privateKey)) === normalizeAddress(account.address)
  } catch {
    return false // no key at all
  }
}

/** The key in lower case with "0x", or null when the password is wrong. */
export async function getStoredPrivateKey(
  account: KeychainAccount,
  password: string
): Promise<Hex | null> {
  const tag = `${TAG}@getStoredPrivateKey`
  Logger.debug(tag, 'Checking keychain for private key for account', account)
  const encrypted = await retrieveReadableItem(accountStorageKey(account))
  if (encrypted) {
    const privateKey = decryptPrivateKey(encrypted, password)
    // A wrong password can yield meaningless text; storing that again would lose the key.
    return privateKey && (await isKeyOf(account, privateKey))
      ? normalizeAddressWith0x(privateKey)
      : null
  }
  Logger.info(
    tag,
    `Private key for existing account ${account.address} not found in keychain, importing from mnemonic now`
  )
  return importAndStorePrivateKeyFromMnemonic(account, password)
}

async function importAndStorePrivateKeyFromMnemonic(
  account: KeychainAccount,
  password: string
): Promise<Hex> {
  const mnemonic = await getStoredMnemonic(account.address, password)
  if (!mnemonic) {
    throw new Error('No mnemonic found in storage')
  }
  const { privateKey } = await generateKeysFromMnemonic(mnemonic)
  const key = normalizeAddressWith0x(privateKey)
  await storePrivateKey(key, account, password)
  return key
}

/**
 * The accounts of the keychain, oldest first. The account that the app's state knows comes before
 * all others when its key is missing.
 */
export async function listStoredAccounts(existingAccount?: {
  address: string | null
  createdAt: Date
}): Promise<KeychainAccount[]> {
  const tag = `${TAG}@listStoredAccounts`
  try {
    const names = await listStoredItems()
    Logger.info(tag, 'Keychain items:', names)
    const accounts: KeychainAccount[] = names
      .filter((name) => name.startsWith(ACCOUNT_STORAGE_KEY_PREFIX))
      .map((name) => {
        const [createdAt, address] = name.slice(ACCOUNT_STORAGE_KEY_PREFIX.length).split('--')
        return { address: normalizeAddressWith0x(address!), createdAt: new Date(createdAt!) }
      })
      .sort((a, b) => a.createdAt.getTime() - b.createdAt.getTime())

    const address = existingAccount?.address && normalizeAddressWith0x(existingAccount.address)
    if (address && !accounts.some((account) => account.address === address)) {
      Logger.info(
        tag,
        `Existing account ${address} not found in the keychain, will import from the stored mnemonic on next unlock`
      )
      const now = Date.now()
      const beforeOthers = (accounts[0]?.createdAt.getTime() ?? now) - 1
      const createdAt = Math.min(existingAccount.createdAt.getTime(), beforeOthers, now)
      accounts.unshift({ address, createdAt: new Date(createdAt), importFromMnemonic: true })
    }
    return accounts
  } catch (error) {
    Logger.error(tag, 'Error listing accounts', error)
    throw new Error(ErrorMessages.KEYCHAIN_FETCH_ACCOUNTS)
  }
}

/** The names of the keychain's items that hold keys: those of one account, and those of all others. */
export async function listAccountItems(address: string) {
  const own: string[] = []
  const others: string[] = []
  for (const account of await listStoredAccounts()) {
    const isOwn = account.address === normalizeAddressWith0x(address)
    ;(isOwn ? own : others).push(accountStorageKey(account))
  }
  return { own, others }
}

export async function clearStoredAccounts(): Promise<void> {
  Logger.info(`${TAG}@clearStoredAccounts`, 'Clearing all accounts from keychain')
  const names = (await listStoredAccounts()).map(accountStorageKey)
  await storeItemsTogether(Object.fromEntries(names.map((name) => [name, null])))
}

// Signing

/** An account that signs on the device, as long as it is unlocked. */
export type KeychainSigningAccount = ReturnType<typeof keychainAccountToAccount>

export function keychainAccountToAccount({
  address,
  isUnlocked,
}: {
  address: string
  isUnlocked: () => boolean
}) {
  let unlockedAccount: PrivateKeyAccount | undefined

  function signer(): PrivateKeyAccount {
    if (!isUnlocked()) {
      unlockedAccount = undefined
    }
    if (!unlockedAccount) {
      throw new Error('authentication needed: password or unlock')
    }
    return unlockedAccount
  }

  const signing = {
    type: 'local',
    source: 'keychain',
    address: address as Hex,
    signMessage: async (message) => signer().signMessage(message),
    signTransaction: async (transaction, options) => signer().signTransaction(transaction, options),
    signTypedData: async (typedData) => signer().signTypedData(typedData),
  } as LocalAccount<'keychain'>
  return {
    ...signing,
    sign: async (parameters: { hash: Hex }) => signer().sign(parameters),
    async unlock(privateKey: Hex) {
      const account = (await loadKeys()).signerOf(privateKey)
      if (normalizeAddress(account.address) !== normalizeAddress(address)) {
        throw new Error(
          `Private key address (${account.address}) does not match the expected account address (${address})`
        )
      }
      unlockedAccount = account
    },
  }
}

interface LoadedAccount {
  account: KeychainAccount
  signingAccount: KeychainSigningAccount
  /** Tells the milliseconds since the last successful unlock. */
  unlockTime?: () => number
  /** In seconds; 0 means without end. */
  unlockDuration?: number
}

/** The accounts of this device. Addresses may come in any letter case, with or without "0x". */
export class KeychainAccounts {
  private readonly loadedAccounts = new Map<string, LoadedAccount>()

  async loadExistingAccounts(existingAccount?: { address: string | null; createdAt: Date }) {
    const accounts = await listStoredAccounts(existingAccount)
    for (const account of accounts) {
      this.addExistingAccount(account)
    }
    return accounts
  }

  /** Stores a new account's key, together with other items that must not come apart from it. */
  async addAccount(
    privateKey: string,
    password: string,
    companions: Items = {}
  ): Promise<KeychainAccount> {
    Logger.info(`${TAG}@addAccount`, 'Adding a new account')
    const address = await addressOf(privateKey)
    if (this.loadedAccounts.has(address)) {
      throw new Error(ErrorMessages.KEYCHAIN_ACCOUNT_ALREADY_EXISTS)
    }
    const account = { address, createdAt: new Date() }
    await storeItemsTogether({
      [accountStorageKey(account)]: encryptPrivateKey(privateKey, password),
      ...companions,
    })
    this.addExistingAccount(account)
    return account
  }

  /** The same for an account that is here already, whatever password its key is stored under. */
  async storeKeyAgain(
    privateKey: string,
    password: string,
    companions: Items = {}
  ): Promise<KeychainAccount> {
    const { account } = this.loadedAccounts.get(await addressOf(privateKey))!
    await storeItemsTogether({
      [accountStorageKey(account)]: encryptPrivateKey(privateKey, password),
      ...companions,
    })
    return account
  }

  addExistingAccount(account: KeychainAccount) {
    const { address } = account
    this.loadedAccounts.set(normalizeAddressWith0x(address), {
      account,
      signingAccount: keychainAccountToAccount({
        address,
        isUnlocked: () => this.isUnlocked(address),
      }),
    })
  }

  getAccounts = () => [...this.loadedAccounts.keys()]

  getSigningAccount = (address: string) =>
    this.loadedAccounts.get(normalizeAddressWith0x(address))?.signingAccount

  /** @param duration in seconds. */
  async unlock(address: string, password: string, duration: number): Promise<boolean> {
    Logger.debug(`${TAG}@unlock`, `Unlocking keychain for ${address} for ${duration} seconds`)
    const loaded = this.loadedAccounts.get(normalizeAddressWith0x(address))
    const privateKey = loaded && (await getStoredPrivateKey(loaded.account, password))
    if (!privateKey) {
      return false
    }
    await loaded.signingAccount.unlock(privateKey)
    loaded.unlockTime = startStopwatch()
    loaded.unlockDuration = duration
    return true
  }

  /**
   * Whether a password opens the account's key; undefined when there is none to read. Unlike `unlock` this
   * needs no code of the elliptic curve, which would keep the user waiting at the app's start.
   */
  async isOpenedBy(address: string, password: string): Promise<boolean | undefined> {
    const loaded = this.loadedAccounts.get(normalizeAddressWith0x(address))
    const encrypted = loaded && (await retrieveReadableItem(accountStorageKey(loaded.account)))
    if (!encrypted) return undefined
    return /^(0x)?[0-9a-f]{64}$/i.test(decryptPrivateKey(encrypted, password) ?? '')
  }

  /** The account's recovery phrase; null when this device doesn't have it any more, which a wrong password can't tell. */
  async readPhrase(address: string, password: string): Promise<string | null> {
    const phrase = await findPhrase(address, password)
    if (!phrase && (await this.isOpenedBy(address, password)) === false) {
      throw new Error('The password does not open the account')
    }
    return phrase
  }

  isUnlocked(address: string): boolean {
    const { unlockTime, unlockDuration } =
      this.loadedAccounts.get(normalizeAddressWith0x(address)) ?? {}
    if (unlockTime === undefined || unlockDuration === undefined) {
      return false
    }
    return unlockDuration === 0 || unlockTime() < unlockDuration * 1000
  }

  /** The key's item as it must be under a new password; null when the old one is wrong. */
  async getItemForNewPassphrase(
    address: string,
    oldPassword: string,
    newPassword: string
  ): Promise<Items | null> {
    const loaded = this.loadedAccounts.get(normalizeAddressWith0x(address))
    const privateKey = loaded && (await getStoredPrivateKey(loaded.account, oldPassword))
    return privateKey
      ? { [accountStorageKey(loaded.account)]: encryptPrivateKey(privateKey, newPassword) }
      : null
  }

  async updatePassphrase(
    address: string,
    oldPassword: string,
    newPassword: string
  ): Promise<boolean> {
    const item = await this.getItemForNewPassphrase(address, oldPassword, newPassword)
    if (item) {
      await storeItemsTogether(item)
    }
    return item !== null
  }
}
