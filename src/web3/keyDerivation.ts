import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils'
import { pbkdf2Sha512 } from 'src/platform/pbkdf2'
import { whenLoaded } from 'src/platform/whenLoaded'
import { CELO_DERIVATION_PATH, ETHEREUM_DERIVATION_PATH } from 'src/web3/constants'

/** Waits for the code rather than fail: a lost connection must not look like a wrong PIN or phrase. */
export const loadKeys = () => whenLoaded(() => import('src/web3/keys'))

/**
 * The form in which a phrase is counted, checked, stored and turned into keys: its words alone, whatever stands
 * between them, as the numbers in "1º" or an emoji. Each Chinese character is a word.
 */
export function normalizeMnemonic(phrase: string): string {
  const text = phrase.replace(/[ºª]/g, '').normalize('NFKD').toLowerCase()
  return text.match(/\p{sc=Han}|\p{L}[\p{L}\p{M}]*/gu)?.join(' ') ?? ''
}

/** The key of the account that belongs to a recovery phrase, as hex text without "0x". */
export async function generateKeysFromMnemonic(mnemonic: string) {
  const phrase = normalizeMnemonic(mnemonic)
  const path = phrase.split(' ').length === 24 ? CELO_DERIVATION_PATH : ETHEREUM_DERIVATION_PATH
  const seed = await pbkdf2Sha512(utf8ToBytes(phrase), utf8ToBytes('mnemonic'), 2048, 64)
  const { deriveKey } = await loadKeys()
  return { privateKey: bytesToHex(deriveKey(seed, `${path}/0/0`)) }
}
