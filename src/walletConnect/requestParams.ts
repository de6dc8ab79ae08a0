import { hexToBytes, utf8ToBytes } from '@noble/hashes/utils'
import type { WalletConnectSessionRequest } from 'src/platform/walletConnect'
import { parseUrl } from 'src/utils/webAddress'
import { isTransactionAction, isTypedDataAction, SupportedActions } from 'src/walletConnect/consts'
import { typedDataOf } from 'src/walletConnect/typedData'

// The sheet and the signing both read a request through here, so that what is shown is what is signed.

type Rpc = WalletConnectSessionRequest['params']['request']

const isAddress = (value: unknown): value is string =>
  typeof value === 'string' && /^0x[\da-f]{40}$/i.test(value)

/** Each method has its order of the two, and old dapps have the other one. */
function signingParams({ method, params = [] }: Rpc) {
  const [first, second] = params
  const isMessageFirst = method === SupportedActions.personal_sign
  const [signed, signer] = isMessageFirst ? [first, second] : [second, first]
  return isAddress(signed) && !isAddress(signer)
    ? { signed: signer, signer: signed }
    : { signed, signer }
}

/** The message or the typed data of a signing method. */
export const signedParam = (rpc: Rpc) => signingParams(rpc).signed

/** A message should come in hexadecimal, with "0x", but some dapps send the text itself. */
export const messageBytes = (message: string) =>
  /^0x([\da-f]{2})*$/i.test(message) ? hexToBytes(message.slice(2)) : utf8ToBytes(message)

/** The message as people read it. Bytes that are no text stay in hexadecimal. */
export function readableMessage(message: string) {
  const text = new TextDecoder().decode(messageBytes(message))
  return /\ufffd|(?![\t\n\r])\p{Cc}/u.test(text) ? message : text
}

/** The host, perhaps after its scheme, with which a sign-in message begins (EIP-4361). */
const SIGN_IN = /^(?:\S*:\/\/)?(\S+) wants you to sign in with your Ethereum account/i

/** Where a message signs the user in, as a host. */
export function signInSiteOf(rpc: Rpc) {
  const signed = signedParam(rpc)
  const text = typeof signed === 'string' ? new TextDecoder().decode(messageBytes(signed)) : ''
  const domain = SIGN_IN.exec(text.slice(0, 1000))?.[1] // a long text would take long
  return domain && parseUrl(`https://${domain}`)?.host
}

/** A thief can look for a hash that reads like this, but it would take 2^57 tries. */
const PLAIN_TEXT = /^[\w \n.,:!?'/-]*$/

/**
 * Whether a contract may pay by this signature, so that it does more than prove whose the wallet is. Typed data name that
 * contract. An account that is one itself takes the payment's hash, signed as a message.
 */
export function isPermit(rpc: Rpc) {
  if (isTransactionAction(rpc.method)) return false
  const signed = signedParam(rpc)
  if (isTypedDataAction(rpc.method)) return 'verifyingContract' in typedDataOf(signed).domain
  const bytes = messageBytes(`${signed}`)
  return bytes.length === 32 && !PLAIN_TEXT.test(new TextDecoder().decode(bytes))
}

/** A value that is no address names nobody. */
export function namesOtherSigner(rpc: Rpc, address: string | null) {
  const signer = isTransactionAction(rpc.method)
    ? (rpc.params?.[0] as { from?: unknown } | undefined)?.from
    : signingParams(rpc).signer
  return isAddress(signer) && signer.toLowerCase() !== address?.toLowerCase()
}
