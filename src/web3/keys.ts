import { HDKey } from '@scure/bip32'
import { entropyToMnemonic } from '@scure/bip39'
import { wordlist as english } from '@scure/bip39/wordlists/english'
import { randomBytes } from 'src/platform/random'
import { Logger } from 'src/utils/Logger'
import { normalizeAddressWith0x } from 'src/web3/address'
import { privateKeyToAccount } from 'viem/accounts'

// What takes the elliptic curve or a word list. Code of the start gets it from `loadKeys`.

/** Signs with a private key, which may come with or without "0x". */
export const signerOf = (privateKey: string) =>
  privateKeyToAccount(normalizeAddressWith0x(privateKey))

/** The address of a private key; its letter case is a checksum. */
export const privateKeyToAddress = (privateKey: string) => signerOf(privateKey).address

export const deriveKey = (seed: Uint8Array, path: string) =>
  HDKey.fromMasterSeed(seed).derive(path).privateKey

/** A new phrase of 12 English words, none of them twice: two equal words look like a mistake. */
export function generateMnemonic(): string {
  while (true) {
    const phrase = entropyToMnemonic(randomBytes(16), english)
    const words = phrase.split(' ')
    if (new Set(words).size === words.length) {
      return phrase
    }
    Logger.debug('Backup/utils', 'Regenerating mnemonic to avoid duplicates')
  }
}
