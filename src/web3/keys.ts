import { secp256k1 } from '@noble/curves/secp256k1'
import { HDKey } from '@scure/bip32'
import { entropyToMnemonic } from '@scure/bip39'
import { wordlist as english } from '@scure/bip39/wordlists/english'
import { randomBytes } from 'src/platform/random'
import { Logger } from 'src/utils/Logger'
import { normalizeAddressWith0x } from 'src/web3/address'
import { keccak256, type PrivateKeyAccount, parseSignature, serializeTransaction } from 'viem'
import { privateKeyToAccount } from 'viem/accounts'

// What takes the elliptic curve or a word list. Code of the start gets it from `loadKeys`.

/**
 * Signs with a private key, which may come with or without "0x". The same message always gets the same
 * signature, from which some dapps make keys. A transaction never does, so no two payments have the same hash,
 * however alike they are.
 */
export function signerOf(privateKey: string): PrivateKeyAccount {
  const key = normalizeAddressWith0x(privateKey)
  const signTransaction: PrivateKeyAccount['signTransaction'] = async (
    transaction,
    { serializer = serializeTransaction as never } = {}
  ) => {
    // A dapp's may bring a signature along.
    const unsigned = {
      ...transaction,
      r: undefined,
      s: undefined,
      v: undefined,
      yParity: undefined,
    }
    const hash = keccak256(await serializer(unsigned))
    const signature = secp256k1.sign(hash.slice(2), key.slice(2), { extraEntropy: randomBytes(32) })
    const parity = signature.recovery ? '1c' : '1b'
    return serializer(unsigned, parseSignature(`0x${signature.toHex('compact')}${parity}`))
  }
  return { ...privateKeyToAccount(key), signTransaction }
}

/** The address of a private key; its letter case is a checksum. */
export const privateKeyToAddress = (privateKey: string) => signerOf(privateKey).address

export function deriveKey(seed: Uint8Array, path: string): Uint8Array {
  const { privateKey } = HDKey.fromMasterSeed(seed).derive(path)
  if (!privateKey) throw new Error('Failed to convert mnemonic to hex')
  return privateKey
}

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
