import type { Payment } from 'src/send/payLink'
import type { TokenChoice } from 'src/send/types'
import { currentState } from 'src/store/currentStore'
import { tokensListSelector } from 'src/tokens/selectors'
import { getSupportedNetworkIdsForSend } from 'src/tokens/supportedNetworks'

/**
 * What a payment may be made in: the token that the payee asks for, or none when the wallet doesn't know it.
 * @param flow what the payer had chosen before. It holds when the payee asks for no token.
 */
export function tokenChoiceOf(asked: Payment | undefined, flow: TokenChoice = {}) {
  const { networkId, token } = asked ?? {}
  if (!token) {
    const { defaultTokenIdOverride, forceTokenId = false } = flow
    return { networkId, defaultTokenIdOverride, forceTokenId }
  }
  const networkIds = networkId ? [networkId] : getSupportedNetworkIdsForSend()
  const tokens = tokensListSelector(currentState(), networkIds)
  const found =
    tokens.find(({ address }) => address === token.toLowerCase()) ??
    tokens.find(({ symbol }) => symbol === token)
  return { networkId, defaultTokenIdOverride: found?.tokenId, forceTokenId: true }
}
