import { accountCreationTimeSelector } from 'src/account/selectors'
import { currentState } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { KeychainAccounts } from 'src/web3/KeychainAccounts'
import { walletAddressSelector } from 'src/web3/selectors'

const TAG = 'web3/contracts'

let accounts: Promise<KeychainAccounts> | undefined

/** The accounts of this device: one registry, loaded when it is first asked for. */
export function getKeychainAccounts(): Promise<KeychainAccounts> {
  accounts ??= initKeychainAccounts().catch((error) => {
    accounts = undefined // a phone that was locked for a moment must not cost the whole run its wallet
    throw error
  })
  return accounts
}

async function initKeychainAccounts(): Promise<KeychainAccounts> {
  const tag = `${TAG}@initKeychainAccounts`
  Logger.info(tag, 'Initializing')
  const state = currentState()
  const existingAccount = {
    address: walletAddressSelector(state),
    createdAt: new Date(accountCreationTimeSelector(state)),
  }
  Logger.info(tag, 'Initializing wallet', existingAccount)
  const keychainAccounts = new KeychainAccounts()
  const loaded = await keychainAccounts.loadExistingAccounts(existingAccount)
  Logger.info(tag, 'Initialized with accounts: ', loaded)
  return keychainAccounts
}
