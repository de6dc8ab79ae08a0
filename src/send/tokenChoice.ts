import type { Payment } from 'src/send/payLink'
import type { TokenChoice } from 'src/send/types'
import { currentState } from 'src/store/currentStore'
import { sortByUsdBalance } from 'src/tokens/orders'
import { tokensListSelector } from 'src/tokens/selectors'
import { getSupportedNetworkIdsForSend } from 'src/tokens/supportedNetworks'

/**
 * What a payment may be made in: the token that the payee asks for, or none when the wallet doesn't know it.
 * @param flow what the payer had chosen before. It holds when the payee asks for no token.
 */
export function tokenChoiceOf(asked: Payment | undefined, flow?: TokenChoice | null) {
  const { networkId, token } = asked ?? {}
  if (!token) {
    const { defaultTokenIdOverride, forceTokenId = false } = flow ?? {}
    return { networkId, defaultTokenIdOverride, forceTokenId }
  }
  const networkIds = networkId ? [networkId] : getSupportedNetworkIdsForSend()
  // On several networks there may be one, and the payer can pay where they have it.
  const [found] = tokensListSelector(currentState(), networkIds)
    .filter(({ address, symbol }) => address === token.toLowerCase() || symbol === token)
    .sort(sortByUsdBalance)
  return { networkId, defaultTokenIdOverride: found?.tokenId, forceTokenId: true }
}
