import { cbc } from '@noble/ciphers/aes'
import { md5 } from '@noble/hashes/legacy'
import { bytesToUtf8, concatBytes, utf8ToBytes } from '@noble/hashes/utils'
import { base64 } from '@scure/base'
import { randomBytes } from 'src/platform/random'

/**
 * How secrets are written into the keychain. It is what `openssl enc -aes-256-cbc -md md5 -a -A`
 * writes: "Salted__", 8 bytes of salt, then the ciphertext, all as Base64.
 */
const MAGIC = utf8ToBytes('Salted__')
const SALT_BYTES = 8

export function aesEncrypt(text: string, password: string): string {
  const salt = randomBytes(SALT_BYTES)
  return base64.encode(
    concatBytes(MAGIC, salt, cipherOf(password, salt).encrypt(utf8ToBytes(text)))
  )
}

/** Throws for a wrong password. */
export function aesDecrypt(encrypted: string, password: string): string {
  const bytes = base64.decode(encrypted)
  const salt = bytes.subarray(MAGIC.length, MAGIC.length + SALT_BYTES)
  const text = bytesToUtf8(
    cipherOf(password, salt).decrypt(bytes.subarray(MAGIC.length + SALT_BYTES))
  )
  // One wrong password in 256 passes the padding check, but what it yields is hardly ever a text.
  if (text.includes('\uFFFD')) {
    throw new Error('Decrypted bytes are no text')
  }
  return text
}

function cipherOf(password: string, salt: Uint8Array) {
  const secret = concatBytes(utf8ToBytes(password), salt)
  const first = md5(secret)
  const second = md5(concatBytes(first, secret))
  const iv = md5(concatBytes(second, secret))
  return cbc(concatBytes(first, second), iv)
}
