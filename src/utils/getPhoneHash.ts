import { keccak_256 } from '@noble/hashes/sha3'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils'

/** What events say in place of a phone number. */
export const getPhoneHash = (e164PhoneNumber: string) =>
  `0x${bytesToHex(keccak_256(utf8ToBytes(`tel://${e164PhoneNumber}`)))}`
