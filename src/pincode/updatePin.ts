import { pincodeTypeSelector } from 'src/account/selectors'
import { PincodeType } from 'src/account/types'
import { KEYLESS_BACKUP_STORAGE_KEY } from 'src/keylessBackup/consts'
import { PIN_STORAGE_KEY, storePinWithBiometry } from 'src/pincode/biometry'
import { clearPasswordCaches } from 'src/pincode/PasswordCache'
import { _getPasswordHash, getPasswordForPin, passwordHashStorageKey } from 'src/pincode/password'
import { rememberPin } from 'src/pincode/requestPincodeInput'
import {
  changeSecrets,
  type Items,
  retrieveReadableItem,
  storeItemsTogether,
} from 'src/storage/keychain'
import { currentState } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { normalizeAddressWith0x } from 'src/web3/address'
import { getKeychainAccounts } from 'src/web3/contracts'
import { decryptPrivateKey, encryptPrivateKey } from 'src/web3/KeychainAccounts'
import { phrasesUnderNewPassword } from 'src/web3/storedPhrases'

const TAG = 'pincode/authentication@updatePin'

/**
 * Encrypts every secret anew under another PIN, all of them at once or none. True tells that the
 * new PIN counts; otherwise the old one does.
 */
export async function updatePin(
  account: string,
  oldPin: string,
  newPin: string
): Promise<boolean | undefined> {
  try {
    const isOldPinRight = await changeSecrets(() => moveToPin(account, oldPin, newPin))
    if (!isOldPinRight) return undefined
  } catch (error) {
    Logger.error(TAG, 'Error updating pin', error)
    clearPasswordCaches()
    return false
  }
  if (pincodeTypeSelector(currentState()) === PincodeType.PhoneAuth) {
    await storePinWithBiometry(newPin).catch((error) =>
      Logger.warn(TAG, 'The new PIN must be typed: biometry could not be set up', error)
    )
  }
  return true
}

async function moveToPin(account: string, oldPin: string, newPin: string): Promise<boolean> {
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
}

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
