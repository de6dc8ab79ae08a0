import { getPassword } from 'src/pincode/authentication'
import {
  type Items,
  listStoredItems,
  retrieveStoredItem,
  storeItemsTogether,
} from 'src/storage/keychain'
import { generateKeysFromMnemonic, loadKeys } from 'src/web3/keyDerivation'
import {
  decryptMnemonic,
  encryptMnemonic,
  isValidBackupPhrase,
  MNEMONIC_STORAGE_KEY,
} from 'src/web3/mnemonic'

/**
 * The keychain's item `mnemonic` belongs to the wallet in use. The phrase that it held before may be
 * the only copy of an earlier wallet's, so it is set aside, under its own password, and the PIN of that
 * wallet opens it again.
 */
const SET_ASIDE_PREFIX = `${MNEMONIC_STORAGE_KEY}--`

/** All phrases by their items' names, that of the wallet in use first. */
async function listPhrases(): Promise<[name: string, encrypted: string][]> {
  const setAside = (await listStoredItems()).filter((name) => name.startsWith(SET_ASIDE_PREFIX))
  const names = [MNEMONIC_STORAGE_KEY, ...setAside.sort().reverse()]
  const phrases = await Promise.all(names.map((name) => retrieveStoredItem(name)))
  return names.flatMap((name, index) => (phrases[index] ? [[name, phrases[index]]] : []))
}

export const listPhraseItems = async () => (await listPhrases()).map(([name]) => name)

/** Null for a wrong password. */
function openPhrase(encrypted: string, password: string): string | null {
  try {
    const phrase = decryptMnemonic(encrypted, password)
    return isValidBackupPhrase(phrase) ? phrase : null
  } catch {
    return null
  }
}

/** What changes in the keychain when a wallet comes into use. It may have no phrase. */
export async function itemsForPhraseInUse(phrase: string | null, password: string): Promise<Items> {
  const items: Items = {}
  for (const [name, encrypted] of await listPhrases()) {
    if (phrase && openPhrase(encrypted, password) === phrase) {
      items[name] = null // it is written anew below
    } else if (name === MNEMONIC_STORAGE_KEY) {
      items[name] = null
      items[`${SET_ASIDE_PREFIX}${new Date().toISOString()}`] = encrypted
    }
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
  const items = await itemsForPhraseInUse(mnemonic, password ?? (await getPassword(account)))
  await storeItemsTogether(items)
}

/** The phrases that the old password opens, as they must be under a new one. */
export async function phrasesUnderNewPassword(
  oldPassword: string,
  newPassword: string
): Promise<Items> {
  const { validateMnemonic } = await import('src/web3/phraseChecks')
  const items: Items = {}
  for (const [name, encrypted] of await listPhrases()) {
    const phrase = openPhrase(encrypted, oldPassword)
    // What a wrong password makes of a phrase must never take its place.
    if (phrase && validateMnemonic(phrase)) items[name] = encryptMnemonic(phrase, newPassword)
  }
  return items
}

/** The wallets whose phrases a password opens, that which was in use last first. */
export async function walletsOpenedBy(password: string) {
  const wallets: { address: string; phrase: string; privateKey: string }[] = []
  for (const [, encrypted] of await listPhrases()) {
    const phrase = openPhrase(encrypted, password)
    const { privateKey } = phrase ? await generateKeysFromMnemonic(phrase) : {}
    if (phrase && privateKey) {
      const { privateKeyToAddress } = await loadKeys()
      wallets.push({ address: privateKeyToAddress(privateKey).toLowerCase(), phrase, privateKey })
    }
  }
  return wallets
}
