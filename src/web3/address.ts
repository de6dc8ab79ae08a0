import { withoutInvisible } from 'src/utils/text'
import type { Hex } from 'viem'

export const trimLeading0x = (text: string) => (text.startsWith('0x') ? text.slice(2) : text)

const ensureLeading0x = (text: string): Hex => `0x${trimLeading0x(text)}`

/** Lower case without "0x". */
export const normalizeAddress = (address: string) => trimLeading0x(address).toLowerCase()

/** Lower case with "0x"; private keys are written the same way. */
export const normalizeAddressWith0x = (address: string): Hex =>
  ensureLeading0x(address).toLowerCase() as Hex

/** The address in groups of four characters, as people compare it. */
export const getAddressChunks = (address: string): string[] =>
  trimLeading0x(address).match(/.{1,4}/g) ?? []

/** An address as it was typed or pasted, without the gaps between its groups and whatever came along with it. */
export const withoutGaps = (text: string) => withoutInvisible(text).replace(/\s/g, '')

/** Any letter case will do: a wrong checksum passes. */
export const isValidAddress = (address?: string | null): address is string =>
  !!address && /^0x[0-9a-f]{40}$/i.test(address)
