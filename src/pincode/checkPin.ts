import { translator } from 'src/i18n/translator'
import { storedPasswordRefreshed } from 'src/identity/actions'
import { shouldRefreshStoredPasswordHashSelector } from 'src/identity/selectors'
import {
  _getPasswordHash,
  getPasswordForPin,
  retrievePasswordHash,
  storePasswordHash,
} from 'src/pincode/password'
import { currentState, dispatch } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { getKeychainAccounts } from 'src/web3/contracts'
import { unlock } from 'src/web3/secretChanges'

const TAG = 'pincode/authentication'

/** Proves a password by unlocking the account with it. */
export async function ensureCorrectPassword(password: string, account: string): Promise<boolean> {
  try {
    return await unlock(account, password)
  } catch (error) {
    Logger.error(`${TAG}@ensureCorrectPassword`, 'Error attempting to unlock wallet', error, true)
    Logger.showError(translator.t('accountUnlockFailed'))
    return false
  }
}

/**
 * Whether this is the account's PIN: the one that opens its key. The stored hash only spares the unlocking.
 * It may be of an earlier kind, and it decides alone where the key can't be read.
 */
export async function checkPin(pin: string, account: string): Promise<boolean> {
  const mustRefresh = shouldRefreshStoredPasswordHashSelector(currentState())
  const password = await getPasswordForPin(pin)
  const hash = _getPasswordHash(password)
  if (hash === (await retrievePasswordHash(account)) && !mustRefresh) {
    const accounts = await getKeychainAccounts()
    return (await accounts.isOpenedBy(account, password)) ?? true
  }
  Logger.warn(`${TAG}@checkPin`, 'Validating pin without stored password hash')
  if (!(await ensureCorrectPassword(password, account))) {
    return false
  }
  // The PIN is right, whether or not its hash can be kept.
  await storePasswordHash(hash, account).then(
    () => dispatch(storedPasswordRefreshed()),
    () => {}
  )
  return true
}
