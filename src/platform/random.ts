import * as Crypto from 'expo-crypto'

export const randomUUID = (): string => Crypto.randomUUID()

/**
 * Cryptographically secure random bytes. The library's own `getRandomBytes` gives bytes of
 * `Math.random` in development builds, which must never become a key.
 */
export const randomBytes = (length: number): Uint8Array =>
  Crypto.getRandomValues(new Uint8Array(length))
