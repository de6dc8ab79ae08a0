import * as Crypto from 'expo-crypto'

export const randomUUID = (): string => Crypto.randomUUID()

/** Cryptographically secure random bytes. */
export const randomBytes = (length: number): Uint8Array => Crypto.getRandomBytes(length)
