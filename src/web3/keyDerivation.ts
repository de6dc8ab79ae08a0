import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils'
import { HDKey } from '@scure/bip32'
import { pbkdf2Sha512 } from 'src/platform/pbkdf2'
import { CELO_DERIVATION_PATH, ETHEREUM_DERIVATION_PATH } from 'src/web3/constants'

/** The form in which a phrase is checked, stored and turned into keys. */
export const normalizeMnemonic = (phrase: string) =>
  phrase.normalize('NFKD').toLowerCase().trim().split(/\s+/).join(' ')

/** The key of the account that belongs to a recovery phrase, as hex text without "0x". */
export async function generateKeysFromMnemonic(
  mnemonic: string
): Promise<{ privateKey: string | undefined }> {
  const phrase = normalizeMnemonic(mnemonic)
  const path = phrase.split(' ').length === 24 ? CELO_DERIVATION_PATH : ETHEREUM_DERIVATION_PATH
  const seed = await pbkdf2Sha512(utf8ToBytes(phrase), utf8ToBytes('mnemonic'), 2048, 64)
  const { privateKey } = HDKey.fromMasterSeed(seed).derive(`${path}/0/0`)
  return { privateKey: privateKey ? bytesToHex(privateKey) : undefined }
}
