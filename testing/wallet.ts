import { createCipheriv, createHash, randomBytes } from 'node:crypto'
import { keys } from 'services/keys'
import type { Services } from 'services/start'
import { networks } from 'services/tokens'
import { PincodeType, RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import type { StateOverrides } from 'testing/state'
import { type Address, toHex } from 'viem'
import { english, generateMnemonic, mnemonicToAccount } from 'viem/accounts'

// The browser tests use this file too, so it loads nothing of the app that needs a screen or a device.

export const PIN = '112358'

export type TestWallet = Awaited<ReturnType<typeof newWallet>>

/** A wallet that nobody has used, with all that the onboarding would have left on the device. */
export async function newWallet() {
  const phrase = generateMnemonic(english)
  const account = mnemonicToAccount(phrase)
  const address = account.address.toLowerCase() as Address
  const privateKey = toHex(account.getHdKey().privateKey!)
  const name = keys.registryName
  const signedMessage = await account.signTypedData({
    domain: { name, version: '1', chainId: networks['celo-alfajores'].chainId },
    types: { Message: [{ name: 'content', type: 'string' }] },
    primaryType: 'Message',
    message: { content: `${name.toLowerCase()} auth message` },
  })
  const pepper = randomBytes(64).toString('hex')
  const password = pepper + PIN
  const createdAt = new Date()

  const keychainItems: Record<string, string> = {
    PEPPER: pepper,
    [`PASSWORD_HASH-${address.slice(2)}`]: createHash('sha256')
      .update(password, 'hex')
      .digest('hex'),
    [`account--${createdAt.toISOString()}--${address.slice(2)}`]: encrypt(privateKey, password),
    mnemonic: encrypt(phrase, password),
    SIGNED_MESSAGE: signedMessage,
  }
  const state: StateOverrides = {
    web3: { account: address },
    account: {
      acceptedTerms: true,
      pincodeType: PincodeType.CustomPin,
      accountCreationTime: createdAt.getTime(),
      hasMigratedToNewBip39: true,
      isRegistered: true,
      recoveryPhraseInOnboardingStatus: RecoveryPhraseInOnboardingStatus.Completed,
    },
    identity: { hasSeenVerificationNux: true },
    i18n: { language: 'en-US' },
  }
  return {
    /** In lower case, as the app keeps it. */
    address,
    privateKey,
    phrase,
    pin: PIN,
    /** Signs as the wallet, behind the app's back. */
    account,
    /** The header that proves the wallet to the app's API. */
    authorization: `${name} ${address}:${signedMessage}`,
    keychainItems,
    state,
  }
}

/** Registers the wallet, for which it gets a new wallet's money on every network: $1,906 in all. */
export async function fundWallet({ urls }: Services, { address, authorization }: TestWallet) {
  const response = await fetch(`${urls.api}/setRegistrationProperties`, {
    method: 'POST',
    headers: { authorization },
    body: JSON.stringify({ address }),
  })
  if (!response.ok) throw new Error(`The wallet was not registered: ${await response.text()}`)
}

/** As `openssl enc -aes-256-cbc -md md5 -a -A` does, and the app with it. */
function encrypt(text: string, password: string) {
  const salt = randomBytes(8)
  const next = (earlier: Buffer) =>
    createHash('md5').update(earlier).update(password).update(salt).digest()
  const first = next(Buffer.alloc(0))
  const second = next(first)
  const cipher = createCipheriv('aes-256-cbc', Buffer.concat([first, second]), next(second))
  const parts = [Buffer.from('Salted__'), salt, cipher.update(text), cipher.final()]
  return Buffer.concat(parts).toString('base64')
}
