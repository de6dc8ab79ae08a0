import { saveSignedMessage } from 'src/account/actions'
import { retrieveReadableItem, storeItem } from 'src/storage/keychain'
import { Logger } from 'src/utils/Logger'
import { getKeychainAccounts } from 'src/web3/contracts'
import { networkConfig } from 'src/web3/networkConfig'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, select } from 'typed-redux-saga'
import type { TypedDataDefinition } from 'viem'

export const SIGNED_MESSAGE_STORAGE_KEY = 'SIGNED_MESSAGE'

export const storeSignedMessage = (signedMessage: string): Promise<void> =>
  storeItem({ key: SIGNED_MESSAGE_STORAGE_KEY, value: signedMessage })

/** One that can't be read counts as none, and is signed anew. */
export const retrieveSignedMessage = () => retrieveReadableItem(SIGNED_MESSAGE_STORAGE_KEY)

/**
 * Signs the message that proves the wallet to the app's API and keeps the signature. The account must
 * be unlocked: a locked one can't sign, and this fails.
 */
export function* generateSignedMessage() {
  try {
    const address = yield* select(walletAddressSelector)
    if (!address) {
      throw new Error('No address found')
    }
    const accounts = yield* call(getKeychainAccounts)
    const account = accounts.getSigningAccount(address)
    if (!account) {
      throw new Error(`Signing account not found for address ${address}`)
    }
    const message = networkConfig.setRegistrationPropertiesAuth as unknown as TypedDataDefinition
    const signedMessage = yield* call(() => account.signTypedData(message))
    yield* call(storeSignedMessage, signedMessage)
    yield* put(saveSignedMessage())
  } catch (error) {
    Logger.error('account/signedMessage', 'Failed to generate signed message', error)
    throw error
  }
}
