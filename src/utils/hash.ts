/*
 * Gives the SHA-256 of a text's UTF-8 bytes as hex, without "0x".
 */
import { sha256 } from '@noble/hashes/sha2'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils'

export function calculateSha256Hash(text: string): string {
  return bytesToHex(sha256(utf8ToBytes(text)))
}
