import { setAccountCreationTime } from 'src/account/actions'
import { pincodeTypeSelector } from 'src/account/selectors'
import { PincodeType } from 'src/account/types'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { getPasswordSaga } from 'src/pincode/authentication'
import { finishPinChange } from 'src/pincode/finishPinChange'
import { clearPasswordCaches, setCachedPasswordHash } from 'src/pincode/PasswordCache'
import { _getPasswordHash, isOfLastPin } from 'src/pincode/password'
import { isPinInputCancelled } from 'src/pincode/requestPincodeInput'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { sagaQueue } from 'src/utils/queue'
import { setAccount } from 'src/web3/actions'
import { normalizeAddressWith0x } from 'src/web3/address'
import { getKeychainAccounts } from 'src/web3/contracts'
import { generateKeysFromMnemonic, loadKeys } from 'src/web3/keyDerivation'
import { storeWallet, unlock } from 'src/web3/secretChanges'
import { currentAccountSelector, walletAddressSelector } from 'src/web3/selectors'
import { generateSignedMessage, retrieveSignedMessage } from 'src/web3/signedMessage'
import { UnlockResult } from 'src/web3/types'
import { call, put, retry, select, take } from 'typed-redux-saga'

const TAG = 'web3/saga'

/** The wallet's address; waits for the account when there is none yet. */
export function* getWalletAddress() {
  while (true) {
    const address = yield* select(walletAddressSelector)
    if (address) {
      return address
    }
    yield* take(setAccount)
  }
}

export { getWalletAddress as getAccount, getWalletAddress as getConnectedAccount }

const STORING_TRIES = 60
const STORING_RETRY_INTERVAL = 1000 // ms

/**
 * Wallets come into use one after another. A new one may still be in the making when its owner goes back and
 * restores another: together they would write over each other's phrase, and the first might be in use in the end.
 */
const inTurn = sagaQueue()

/**
 * Makes the wallet of a private key the app's own. The keychain takes the key, its recovery phrase
 * and the hash of the PIN all together or, when this fails, stays as it was. Wallets that it held before
 * stay in it.
 *
 * @param backupKey that of the keyless backup from which it comes.
 */
function* assign(privateKey: string, mnemonic?: string, backupKey?: string) {
  const tag = `${TAG}@assignAccountFromPrivateKey`
  try {
    const { privateKeyToAddress } = yield* call(loadKeys)
    const address = normalizeAddressWith0x(privateKeyToAddress(privateKey))
    let tries = 1
    let password: string
    do {
      password = yield* retry(tries, STORING_RETRY_INTERVAL, getPasswordSaga, address, false)
      yield* retry(tries, STORING_RETRY_INTERVAL, () =>
        storeWallet(address, privateKey, password, mnemonic, backupKey)
      )
      tries = STORING_TRIES // it is stored by now: a phone that has locked must not leave it under this PIN
    } while (!isOfLastPin(password)) // the user has gone back meanwhile and chosen another one
    setCachedPasswordHash(address, _getPasswordHash(password))
    Logger.debug(tag, `Added to wallet: ${address}`)

    yield* put(setAccount(address))
    yield* put(setAccountCreationTime(Date.now()))
    yield* call(unlockAccount, address) // should this fail, the wallet is in use all the same
    return address
  } catch (error) {
    Logger.error(tag, 'Error assigning account', error, true, privateKey)
    throw error
  }
}

export const assignAccountFromPrivateKey = inTurn(assign)

/** The stored account, or a new one from a new recovery phrase. */
export const getOrCreateAccount = inTurn(function* () {
  const tag = `${TAG}@getOrCreateAccount`
  const existing = yield* select(currentAccountSelector)
  if (existing) {
    Logger.debug(tag, 'Tried to create account twice, returning the existing one')
    return existing
  }
  let privateKey: string | undefined
  try {
    Logger.debug(tag, 'Creating a new account')
    const { generateMnemonic } = yield* call(loadKeys)
    const mnemonic = generateMnemonic()
    const keys = yield* call(generateKeysFromMnemonic, mnemonic)
    privateKey = keys.privateKey
    return yield* call(assign, privateKey, mnemonic)
  } catch (thrown) {
    const error = Logger.sanitizeError(ensureError(thrown), privateKey)
    Logger.error(tag, 'Error creating account', error)
    throw new Error(ErrorMessages.ACCOUNT_SETUP_FAILED)
  }
})

/** Unlocks an account for ten minutes, which may ask for the PIN. */
export function* unlockAccount(address: string) {
  const tag = `${TAG}@unlockAccount`
  Logger.debug(tag, `Unlocking account: ${address}`)
  const accounts = yield* call(getKeychainAccounts)
  if (accounts.isUnlocked(address)) {
    return UnlockResult.SUCCESS
  }
  try {
    let password: string
    let isUnlocked: boolean
    do {
      password = yield* call(getPasswordSaga, address)
      isUnlocked = yield* call(unlock, address, password)
    } while (!isUnlocked && !isOfLastPin(password)) // the PIN has changed meanwhile
    if (!isUnlocked && (yield* select(pincodeTypeSelector)) === PincodeType.PhoneAuth) {
      isUnlocked = yield* call(unlock, address, yield* call(finishPinChange, address, password))
    }
    if (!isUnlocked) {
      throw new Error('Unlock account result false')
    }
    Logger.debug(tag, `Account unlocked: ${address}`)
    return UnlockResult.SUCCESS
  } catch (error) {
    if (isPinInputCancelled(error)) {
      return UnlockResult.CANCELED
    }
    Logger.error(tag, 'Account unlock failed, clearing password caches', error, true)
    clearPasswordCaches()
    return UnlockResult.FAILURE
  }
}

/** The wallet's address, its account unlocked for signing. */
export function* getConnectedUnlockedAccount() {
  const account = yield* call(getWalletAddress)
  const result = yield* call(unlockAccount, account)
  if (result === UnlockResult.FAILURE) {
    throw new Error(ErrorMessages.INCORRECT_PIN)
  }
  if (result === UnlockResult.CANCELED) {
    throw new Error(ErrorMessages.PIN_INPUT_CANCELED)
  }
  if (!(yield* call(retrieveSignedMessage))) {
    try {
      yield* call(generateSignedMessage)
    } catch (error) {
      Logger.error(
        `${TAG}@getConnectedUnlockedAccount`,
        'Unable to generate signed message and update account registration',
        error
      )
    }
  }
  return account
}
