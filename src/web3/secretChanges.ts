// All that reads secrets and then stores them anew, or removes them.

import { KEYLESS_BACKUP_STORAGE_KEY } from 'src/keylessBackup/consts'
import {
  BIOMETRY_VERIFICATION_DELAY,
  PIN_STORAGE_KEY,
  removeStoredPin,
  storePinWithBiometry,
} from 'src/pincode/biometry'
import { DEFAULT_CACHE_ACCOUNT, getCachedPin } from 'src/pincode/PasswordCache'
import {
  _getPasswordHash,
  getPasswordForPin,
  isOfLastPin,
  passwordHashStorageKey,
} from 'src/pincode/password'
import { removeAccountLocally } from 'src/pincode/removeAccountLocally'
import { rememberPin, requestPincodeInput } from 'src/pincode/requestPincodeInput'
import {
  type Items,
  retrieveReadableItem,
  storeItem,
  storeItemsTogether,
} from 'src/storage/keychain'
import { currentState } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { queue } from 'src/utils/queue'
import { pause } from 'src/utils/waiting'
import { normalizeAddressWith0x } from 'src/web3/address'
import { UNLOCK_DURATION } from 'src/web3/constants'
import { getKeychainAccounts } from 'src/web3/contracts'
import { decryptPrivateKey, encryptPrivateKey, listAccountItems } from 'src/web3/KeychainAccounts'
import { walletAddressSelector } from 'src/web3/selectors'
import { SIGNED_MESSAGE_STORAGE_KEY } from 'src/web3/signedMessage'
import {
  findPhrase,
  itemsForWalletInUse,
  listPhraseItems,
  phrasesUnderNewPassword,
  storeMnemonic,
  WALLET_IN_USE_STORAGE_KEY,
} from 'src/web3/storedPhrases'

const TAG = 'web3/secretChanges'

/**
 * One change runs at a time: whoever had read before another one would bring back what that has replaced. A change
 * within another would wait for ever. So this queue is for this file alone, which nothing that a change calls can
 * import, and whoever needs the PIN asks for it before.
 */
const inTurn = queue()

/** Makes a wallet the one in use. Its secrets are all stored, or none. */
export const storeWallet = (
  address: string,
  privateKey: string,
  password: string,
  phrase?: string,
  backupKey?: string
) =>
  inTurn(async () => {
    const accounts = await getKeychainAccounts()
    const isHere = accounts.getAccounts().includes(address)
    await accounts[isHere ? 'storeKeyAgain' : 'addAccount'](privateKey, password, {
      [passwordHashStorageKey(address)]: _getPasswordHash(password),
      // Those of an earlier wallet prove nothing for this one, and aren't for its backup.
      [SIGNED_MESSAGE_STORAGE_KEY]: null,
      [KEYLESS_BACKUP_STORAGE_KEY]: backupKey ? encryptPrivateKey(backupKey, password) : null,
      ...(await itemsForWalletInUse(address, phrase ?? null, password)),
    })
  })

/**
 * May store the key anew, from the phrase. False for a wrong password.
 *
 * @param duration in seconds.
 */
export const unlock = (address: string, password: string, duration = UNLOCK_DURATION) =>
  inTurn(async () => (await getKeychainAccounts()).unlock(address, password, duration))

/** False when the PIN has changed since the password was made, and when the wallet is gone it throws. */
export const storeBackupKey = (key: string, account: string, password: string) =>
  inTurn(async () => {
    if (walletAddressSelector(currentState()) !== account.toLowerCase()) {
      throw new Error('The wallet is no longer in use')
    }
    if (!isOfLastPin(password)) return false
    await storeItem({ key: KEYLESS_BACKUP_STORAGE_KEY, value: encryptPrivateKey(key, password) })
    return true
  })

/** Removes the wallet in use; the keychain's others stay. */
export const removeWallet = (account: string) =>
  inTurn(async () => {
    const keys = await listAccountItems(account)
    const phrases = await listPhraseItems(account, keys.others)
    const othersStay = keys.others.length + phrases.others.length > 0
    const ofWalletInUse = [WALLET_IN_USE_STORAGE_KEY, KEYLESS_BACKUP_STORAGE_KEY]
    const secrets = [...keys.own, ...phrases.own, ...ofWalletInUse]
    await removeAccountLocally(account, secrets, othersStay)
  })

/** The caller sets the PIN type afterwards. */
export async function setPincodeWithBiometry(): Promise<void> {
  const pin = getCachedPin(DEFAULT_CACHE_ACCOUNT) ?? (await requestPincodeInput(true, true))
  // By then the PIN may have changed.
  await inTurn(() => storePinWithBiometry(getCachedPin(DEFAULT_CACHE_ACCOUNT) ?? pin))
  await pause(BIOMETRY_VERIFICATION_DELAY)
}

/** For a key that is under the new password already. */
export const movePhrase = (account: string, oldPassword: string, newPassword: string) =>
  inTurn(async () => {
    const phrase = await findPhrase(account, oldPassword)
    if (phrase) await storeMnemonic(phrase, account, newPassword)
    await removeStoredPin()
  })

/** Encrypts every secret anew, all of them at once or none. False for a wrong old PIN. */
export const moveToPin = (account: string, oldPin: string, newPin: string) =>
  inTurn(async () => {
    const oldPassword = await getPasswordForPin(oldPin)
    const newPassword = await getPasswordForPin(newPin)
    const keys = await keysUnderNewPassword(account, oldPassword, newPassword)
    if (!keys) return false
    await storeItemsTogether({
      ...keys,
      ...(await phrasesUnderNewPassword(oldPassword, newPassword)),
      ...(await keylessBackupUnderNewPassword(oldPassword, newPassword)),
      // The item behind biometry can't be written together with others, and must not keep the old PIN.
      [PIN_STORAGE_KEY]: null,
    })
    await rememberPin(newPin)
    return true
  })

/** The keys and password hashes of all accounts that the old password opens, `account` among them. */
async function keysUnderNewPassword(
  account: string,
  oldPassword: string,
  newPassword: string
): Promise<Items | null> {
  const accounts = await getKeychainAccounts()
  const hash = _getPasswordHash(newPassword)
  const items: Items = {}
  for (const address of accounts.getAccounts()) {
    const item = await accounts
      .getItemForNewPassphrase(address, oldPassword, newPassword)
      .catch((error) => {
        if (address === normalizeAddressWith0x(account)) throw error
        Logger.warn(TAG, 'The key of another wallet cannot be read', error)
        return null
      })
    if (item) {
      Object.assign(items, item, { [passwordHashStorageKey(address)]: hash })
    }
  }
  return passwordHashStorageKey(account) in items ? items : null
}

/** A key that the old password doesn't open stays as it is. */
async function keylessBackupUnderNewPassword(
  oldPassword: string,
  newPassword: string
): Promise<Items> {
  const encrypted = await retrieveReadableItem(KEYLESS_BACKUP_STORAGE_KEY)
  const key = encrypted && decryptPrivateKey(encrypted, oldPassword)
  return key ? { [KEYLESS_BACKUP_STORAGE_KEY]: encryptPrivateKey(key, newPassword) } : {}
}
