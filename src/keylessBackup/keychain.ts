// The device keeps the backup's key, so that the backup can be deleted without the two shares.

import { KEYLESS_BACKUP_STORAGE_KEY } from 'src/keylessBackup/consts'
import { getPassword } from 'src/pincode/authentication'
import { isOfLastPin } from 'src/pincode/password'
import { changeSecrets, retrieveStoredItem, storeItem } from 'src/storage/keychain'
import { currentState } from 'src/store/currentStore'
import { decryptPrivateKey, encryptPrivateKey } from 'src/web3/KeychainAccounts'
import { walletAddressSelector } from 'src/web3/selectors'

/** Without a password the user may be asked for the PIN. */
export async function storeSECP256k1PrivateKey(
  privateKey: string,
  account: string | null,
  password?: string
) {
  if (!account) throw new Error('No account found')
  await changeSecrets(async () => {
    // A backup takes time, in which the wallet may go or the PIN change.
    if (walletAddressSelector(currentState()) !== account.toLowerCase()) {
      throw new Error('The wallet is no longer in use')
    }
    const isCurrent = password && isOfLastPin(password)
    const value = encryptPrivateKey(privateKey, isCurrent ? password : await getPassword(account))
    await storeItem({ key: KEYLESS_BACKUP_STORAGE_KEY, value })
  })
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
