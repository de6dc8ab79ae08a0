import { currentState } from 'src/store/currentStore'
import { networkConfig } from 'src/web3/networkConfig'
import { walletAddressSelector } from 'src/web3/selectors'
import { retrieveSignedMessage } from 'src/web3/signedMessage'

/**
 * Proves to the app's API that a request comes from the wallet. Whoever has this header can speak in
 * the wallet's name: it must never reach a log or an error text.
 */
export function authorizationHeader(address?: string | null, signedMessage?: string | null) {
  if (!address || !signedMessage) {
    throw new Error('Missing address or signed message')
  }
  return {
    authorization: `${networkConfig.authHeaderIssuer} ${address.toLowerCase()}:${signedMessage}`,
  }
}

/** The same for the wallet as it is now. Fails while the wallet hasn't signed its message. */
export const walletAuthorization = async () =>
  authorizationHeader(walletAddressSelector(currentState()), await retrieveSignedMessage())
