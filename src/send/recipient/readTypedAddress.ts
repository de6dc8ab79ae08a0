import { isValidAddress, withoutGaps } from 'src/web3/address'
import { isAddress } from 'viem'

/**
 * The address, in lower case, that somebody has typed or pasted. Small and capital letters tell when one of its
 * characters is wrong: then it is none.
 */
export function readTypedAddress(text: string): string | undefined {
  const address = withoutGaps(text)
  if (!isValidAddress(address)) return undefined
  const isInOneCase = /^0x([\da-f]*|[\dA-F]*)$/.test(address)
  return isInOneCase || isAddress(address) ? address.toLowerCase() : undefined
}
