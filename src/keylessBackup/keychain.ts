// The device keeps the backup's key, so that the backup can be deleted without the two shares.

import { KEYLESS_BACKUP_STORAGE_KEY } from 'src/keylessBackup/consts'
import { getPassword } from 'src/pincode/authentication'
import { isOfLastPin } from 'src/pincode/password'
import { retrieveStoredItem } from 'src/storage/keychain'
import { decryptPrivateKey } from 'src/web3/KeychainAccounts'
import { storeBackupKey } from 'src/web3/secretChanges'

/** Without a password the user may be asked for the PIN. */
export async function storeSECP256k1PrivateKey(
  privateKey: string,
  account: string | null,
  password?: string
) {
  if (!account) throw new Error('No account found')
  let current = password
  do {
    // A backup takes time, in which the PIN may change.
    if (!current || !isOfLastPin(current)) current = await getPassword(account)
  } while (!(await storeBackupKey(privateKey, account, current)))
}

export async function getSECP256k1PrivateKey(account: string | null): Promise<string> {
  if (!account) throw new Error('No account found')
  const password = await getPassword(account)
  const encrypted = await retrieveStoredItem(KEYLESS_BACKUP_STORAGE_KEY)
  if (!encrypted) throw new Error('No private key found in storage')
  const privateKey = decryptPrivateKey(encrypted, password)
  if (!privateKey) throw new Error('Failed to find private key')
  return privateKey
}
