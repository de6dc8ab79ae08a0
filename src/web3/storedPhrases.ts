import { getPassword } from 'src/pincode/authentication'
import { PASSWORD_HASH_PREFIX } from 'src/pincode/password'
import {
  type Items,
  listStoredItems,
  retrieveReadableItem,
  storeItemsTogether,
} from 'src/storage/keychain'
import { Logger } from 'src/utils/Logger'
import { normalizeAddress, normalizeAddressWith0x } from 'src/web3/address'
import { ACCOUNT_STORAGE_KEY_PREFIX } from 'src/web3/constants'
import { generateKeysFromMnemonic, loadKeys } from 'src/web3/keyDerivation'
import {
  decryptMnemonic,
  encryptMnemonic,
  isValidBackupPhrase,
  MNEMONIC_STORAGE_KEY,
} from 'src/web3/mnemonic'

const TAG = 'Backup/utils'

/**
 * Each wallet of the keychain has its phrase, under its own password. The item `mnemonic` is that of the
 * wallet in use; another's is set aside, under the time and its address. A phrase is an account's when its
 * address is that account's, so whoever shows, proves or backs one up asks for the account. Names only tell
 * what to replace or remove where no password is at hand.
 *
 * Earlier versions kept one phrase for all wallets and didn't say whose, so such a name may list several
 * addresses, until a PIN opens the phrase. It goes with the first of them that is removed, as long as the others
 * have their keys: after that nothing may open the removed one.
 */
const SET_ASIDE_PREFIX = `${MNEMONIC_STORAGE_KEY}--`

const ADDRESS_DIGITS = 40

/**
 * The item that names the wallet in use. It changes together with that wallet's secrets, so a state with
 * another wallet is one that wasn't written in time.
 */
export const WALLET_IN_USE_STORAGE_KEY = 'WALLET_IN_USE'

interface StoredPhrase {
  name: string
  encrypted: string
  /** The addresses of which one is its own; none when nothing else is left of its wallet. */
  owners: string[]
}

/** Addresses by encrypted phrases: to derive one takes a slow phone a while. */
const derivedOwners = new Map<string, string>()

/** Those at the end of an item's name, after what it is and the time. */
const addressesIn = (name: string) => name.split('--').slice(2).map(normalizeAddressWith0x)

/** The addresses of all wallets but those whose phrase is set aside. */
function walletsWithoutPhrase(names: string[], setAside: string[]): string[] {
  // A wallet may have lost its key, and still have the hash of its PIN.
  const prefixes = [ACCOUNT_STORAGE_KEY_PREFIX, PASSWORD_HASH_PREFIX]
  const addresses = names
    .filter((name) => prefixes.some((prefix) => name.startsWith(prefix)))
    .map((name) => normalizeAddressWith0x(name.slice(-ADDRESS_DIGITS)))
  const hasPhrase = (address: string) =>
    setAside.some((name) => addressesIn(name).join() === address)
  return [...new Set(addresses)].filter((address) => !hasPhrase(address))
}

/** That of the wallet in use comes first, then those that were set aside last. */
async function listPhrases(): Promise<StoredPhrase[]> {
  const names = await listStoredItems()
  const setAside = names.filter((name) => name.startsWith(SET_ASIDE_PREFIX))
  const walletInUse = await retrieveReadableItem(WALLET_IN_USE_STORAGE_KEY)
  const ownersInUse = walletInUse ? [walletInUse] : walletsWithoutPhrase(names, setAside)
  const phrases: StoredPhrase[] = []
  for (const name of [MNEMONIC_STORAGE_KEY, ...setAside.sort().reverse()]) {
    const encrypted = await retrieveReadableItem(name)
    if (!encrypted) continue
    const derived = derivedOwners.get(encrypted)
    const named = name === MNEMONIC_STORAGE_KEY ? ownersInUse : addressesIn(name)
    phrases.push({ name, encrypted, owners: derived ? [derived] : named })
  }
  return phrases
}

/** Null for a wrong password. */
function openPhrase(encrypted: string, password: string): string | null {
  try {
    const phrase = decryptMnemonic(encrypted, password)
    return isValidBackupPhrase(phrase) ? phrase : null
  } catch {
    return null
  }
}

/** The phrase, and the address that is derived from it; null for a wrong password. */
async function openWallet({ encrypted }: StoredPhrase, password: string) {
  const phrase = openPhrase(encrypted, password)
  if (!phrase) return null
  let address = derivedOwners.get(encrypted)
  if (!address) {
    const { privateKey } = await generateKeysFromMnemonic(phrase)
    const { privateKeyToAddress } = await loadKeys()
    address = normalizeAddressWith0x(privateKeyToAddress(privateKey))
    derivedOwners.set(encrypted, address)
  }
  return { address, phrase }
}

export const hasPhrases = async () => (await listPhrases()).length > 0

/** The wallets whose phrases a password opens, that which was in use last first. */
export async function walletsOpenedBy(password: string) {
  const wallets: { address: string; phrase: string }[] = []
  for (const stored of await listPhrases()) {
    const wallet = await openWallet(stored, password)
    if (wallet) wallets.push(wallet)
  }
  return wallets
}

/** Null when the keychain holds no phrase of the account that the password opens. Throws when it can't be read. */
export async function findPhrase(account: string, password: string): Promise<string | null> {
  for (const stored of await listPhrases()) {
    const wallet = await openWallet(stored, password)
    if (wallet?.address === normalizeAddressWith0x(account)) return wallet.phrase
  }
  return null
}

/**
 * Gives null when the phrase can't be had, for whatever reason; never throws. Without a password the user
 * may be asked for the PIN.
 */
export async function getStoredMnemonic(
  account: string | null,
  password?: string | null
): Promise<string | null> {
  try {
    if (!account) {
      throw new Error('Account not yet initialized')
    }
    Logger.debug(TAG, 'Checking keystore for mnemonic')
    const phrase = await findPhrase(account, password ?? (await getPassword(account)))
    if (!phrase) {
      throw new Error('No mnemonic found in storage')
    }
    return phrase
  } catch (error) {
    Logger.error(TAG, 'Failed to retrieve mnemonic', error)
    return null
  }
}

/** What changes in the keychain when a wallet comes into use. It may have no phrase. */
export async function itemsForWalletInUse(
  address: string,
  phrase: string | null,
  password: string
): Promise<Items> {
  const items: Items = { [WALLET_IN_USE_STORAGE_KEY]: address }
  for (const stored of await listPhrases()) {
    const { name, encrypted } = stored
    const opened = await openWallet(stored, password)
    const owners = opened ? [opened.address] : stored.owners
    items[name] = null
    // Its own is written anew below, also when the PIN of the earlier copy was forgotten.
    if (phrase && owners.length === 1 && owners[0] === address) continue
    const time = name === MNEMONIC_STORAGE_KEY ? new Date().toISOString() : name.split('--')[1]
    // A wallet that comes back by its key alone has no phrase here, so this is none of its own.
    const others = phrase ? owners : owners.filter((owner) => owner !== address)
    items[[MNEMONIC_STORAGE_KEY, time, ...others.map(normalizeAddress)].join('--')] = encrypted
  }
  return phrase ? { ...items, [MNEMONIC_STORAGE_KEY]: encryptMnemonic(phrase, password) } : items
}

/** Without a password the user may be asked for the PIN. */
export async function storeMnemonic(
  mnemonic: string,
  account: string | null,
  password?: string
): Promise<void> {
  if (!account) {
    throw new Error('Account not yet initialized')
  }
  const items = await itemsForWalletInUse(
    normalizeAddressWith0x(account),
    mnemonic,
    password ?? (await getPassword(account))
  )
  await storeItemsTogether(items)
}

/** The phrases that the old password opens, as they must be under a new one. */
export async function phrasesUnderNewPassword(
  oldPassword: string,
  newPassword: string
): Promise<Items> {
  const { validateMnemonic } = await import('src/web3/phraseChecks')
  const items: Items = {}
  for (const { name, encrypted } of await listPhrases()) {
    const phrase = openPhrase(encrypted, oldPassword)
    // What a wrong password makes of a phrase must never take its place.
    if (phrase && validateMnemonic(phrase)) items[name] = encryptMnemonic(phrase, newPassword)
  }
  return items
}

/**
 * The names of the items that hold phrases: those that go with an account, and those that stay.
 *
 * @param otherKeys the names of the items that hold the others' keys.
 */
export async function listPhraseItems(account: string, otherKeys: string[]) {
  const address = normalizeAddressWith0x(account)
  const hasKey = (owner: string) => otherKeys.some((key) => key.endsWith(normalizeAddress(owner)))
  const own: string[] = []
  const others: string[] = []
  for (const { name, owners } of await listPhrases()) {
    const isOwn =
      owners.includes(address) && owners.every((owner) => owner === address || hasKey(owner))
    ;(isOwn ? own : others).push(name)
  }
  return { own, others }
}
