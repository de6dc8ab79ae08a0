import { bytesToUtf8 } from '@noble/hashes/utils'
import { base64urlnopad } from '@scure/base'
import { KEY_NETWORK_URL, TORUS_NETWORK, WEB3AUTH_CLIENT_ID } from 'src/config'
import { findKeyNodes } from 'src/platform/keyNetwork'
import { Logger } from 'src/utils/Logger'

const TAG = 'keylessBackup/torus'

/** Whom the token names. Whether it is true, the key network checks. */
function subjectOf(jwt: string): string {
  try {
    const { sub } = JSON.parse(bytesToUtf8(base64urlnopad.decode(jwt.split('.')[1]!)))
    if (sub && typeof sub === 'string') return sub
  } catch {
    // The parser's own error would quote the token.
  }
  throw new Error('The id token names no subject')
}

/** The e-mail's share: the key that the key network holds for whoever has signed in, in hex. */
export async function getTorusPrivateKey({ verifier, jwt }: { verifier: string; jwt: string }) {
  Logger.debug(TAG, 'decoding jwt')
  const verifierId = subjectOf(jwt)
  Logger.debug(TAG, `getting node details for verifier ${verifier} and sub ${verifierId}`)
  const nodes = await findKeyNodes({
    network: TORUS_NETWORK,
    clientId: WEB3AUTH_CLIENT_ID ?? '',
    localUrl: KEY_NETWORK_URL,
    verifier,
    verifierId,
  })
  Logger.debug(TAG, `getting public address with endpoints ${nodes.endpoints.join(', ')}`)
  const publicAddress = await nodes.lookUpAddress()
  Logger.debug(TAG, `getting shares for public address ${publicAddress}`)
  const { walletAddress, privKey } = await nodes.retrieveKey(jwt)
  Logger.debug(TAG, 'got shares of private key')
  if (!walletAddress || walletAddress.toLowerCase() !== publicAddress?.toLowerCase()) {
    throw new Error('sharesEthAddressLower does not match torusPubKey')
  }
  if (!privKey) throw new Error('private key missing from share data')
  return privKey
}
