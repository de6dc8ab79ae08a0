import { hexToBytes, utf8ToBytes } from '@noble/hashes/utils'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { isTransactionAction, SupportedActions } from 'src/walletConnect/consts'
import { normalizeAddress, trimLeading0x } from 'src/web3/address'

// The sheet and the signing both read a request through here, so that what is shown is what is signed.

type Rpc = WalletConnectSessionRequest['params']['request']

/** Two dapps may give their requests the same id. */
export const requestKey = ({ topic, id }: WalletConnectSessionRequest) => `${topic}/${id}`

/** The message or the typed data of a signing method. */
export const signedParam = ({ method, params }: Rpc) =>
  params?.[method === SupportedActions.personal_sign ? 0 : 1]

const isHexText = (message: string) => /^(0x)?([\da-fA-F]{2})*$/.test(message)

/** A message should come in hexadecimal, but some dapps send the text itself. */
export const messageBytes = (message: string) =>
  isHexText(message) ? hexToBytes(trimLeading0x(message)) : utf8ToBytes(message)

/** A value that is no address names nobody. */
export function namesOtherSigner({ method, params }: Rpc, address: string | null) {
  const signer = isTransactionAction(method)
    ? (params?.[0] as { from?: unknown } | undefined)?.from
    : params?.[method === SupportedActions.personal_sign ? 1 : 0]
  return (
    typeof signer === 'string' &&
    /^0x[\da-fA-F]{40}$/.test(signer) &&
    normalizeAddress(signer) !== normalizeAddress(address ?? '')
  )
}
