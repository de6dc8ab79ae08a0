// Every backup that exists depends on each constant and each step in this file. Change one, and they
// can be neither found nor read.

import { gcm } from '@noble/ciphers/aes'
import { hkdf } from '@noble/hashes/hkdf'
import { sha256 } from '@noble/hashes/sha2'
import { bytesToUtf8, concatBytes, hexToBytes, utf8ToBytes } from '@noble/hashes/utils'
import { base64 } from '@scure/base'
import type { EncryptedMnemonic } from 'src/keylessBackup/types'
import { randomBytes } from 'src/platform/random'
import { calculateSha256Hash } from 'src/utils/hash'
import { privateKeyToAddress, signerOf } from 'src/web3/keys'
import { bytesToBigInt, type Hex, numberToHex } from 'viem'

const SALT = '18bfeee0-8280-437c-a664-7fbd19fb6993'
const INFO = 'zentavo.keylessBackup.deriveKeyFromKeyShares'
const PHONE_LABEL = 'KEYLESS_PHONE_KEY_SHARE_'
const EMAIL_LABEL = 'KEYLESS_EMAIL_KEY_SHARE_'

const SHORTEST_SHARE_BYTES = 16
const VECTOR_BYTES = 12
const TAG_BYTES = 16
const SECP256K1_ORDER = 0xfffffffffffffffffffffffffffffffebaaedce6af48a03bbfd25e8cd0364141n

/** Reads pairs of hex digits up to the first that is none. An odd last digit is dropped, never padded. */
export const keyshareBytes = (text: string) => hexToBytes(/^(?:[\da-f]{2})*/i.exec(text)![0])

/** Tell support whether a restore had the shares of the set-up, and give away neither. */
export const hashKeyshares = (torusKeyshare: string, appKeyshare: string) => ({
  hashedKeysharePhone: calculateSha256Hash(PHONE_LABEL + appKeyshare),
  hashedKeyshareEmail: calculateSha256Hash(EMAIL_LABEL + torusKeyshare),
})

export function deriveKeyFromKeyShares(torusShare: Uint8Array, appShare: Uint8Array, length = 32) {
  if (Math.min(torusShare.length, appShare.length) < SHORTEST_SHARE_BYTES) {
    throw new Error('Key shares must be at least 16 bytes long')
  }
  const appKey = hkdf(sha256, appShare, SALT, INFO, 32)
  return hkdf(sha256, concatBytes(torusShare, appKey), SALT, INFO, length)
}

export function encryptPassphrase(
  torusShare: Uint8Array,
  appShare: Uint8Array,
  phrase: string
): EncryptedMnemonic {
  const key = deriveKeyFromKeyShares(torusShare, appShare)
  const vector = randomBytes(VECTOR_BYTES)
  const sealed = gcm(key, vector).encrypt(utf8ToBytes(phrase))
  const fields = [vector, sealed.subarray(0, -TAG_BYTES), sealed.subarray(-TAG_BYTES)]
  return fields.map((field) => base64.encode(field)).join(':')
}

export function decryptPassphrase(
  torusShare: Uint8Array,
  appShare: Uint8Array,
  encrypted: EncryptedMnemonic
): string {
  const key = deriveKeyFromKeyShares(torusShare, appShare)
  const [vectorText = '', ciphertext = '', tagText = ''] = encrypted.split(':')
  const vector = base64.decode(vectorText)
  const tag = tagText.includes(',') ? decimalBytes(tagText) : base64.decode(tagText)
  if (vector.length !== VECTOR_BYTES || tag.length !== TAG_BYTES) {
    throw new Error('The encrypted phrase has no whole vector and tag')
  }
  return bytesToUtf8(gcm(key, vector).decrypt(concatBytes(base64.decode(ciphertext), tag)))
}

const decimalBytes = (list: string) =>
  Uint8Array.from(list.split(','), (text) => {
    if (!/^\d{1,3}$/.test(text) || Number(text) > 255) throw new Error('The tag is no byte list')
    return Number(text)
  })

/** The key whose address names the backup on the server, and whose signature logs in there. */
export function getSecp256K1KeyPair(torusShare: Uint8Array, appShare: Uint8Array) {
  // 16 bytes more than a key has, so that the remainder is as good as even (FIPS 186-4, B.4.1).
  const material = bytesToBigInt(deriveKeyFromKeyShares(torusShare, appShare, 48))
  const privateKey = numberToHex((material % (SECP256K1_ORDER - 1n)) + 1n, { size: 32 })
  // "0x04", x and y. The compressed form keeps of y only whether it is odd.
  const point = signerOf(privateKey).publicKey
  const publicKey: Hex = `0x${BigInt(point) % 2n ? '03' : '02'}${point.slice(4, 68)}`
  return { privateKey, publicKey }
}

export const getWalletAddressFromPrivateKey = (privateKey: string) =>
  privateKeyToAddress(privateKey).toLowerCase()
