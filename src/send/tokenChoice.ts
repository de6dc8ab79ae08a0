import type { Payment } from 'src/send/payLink'
import type { TokenChoice } from 'src/send/types'
import { currentState } from 'src/store/currentStore'
import { sortByUsdBalance } from 'src/tokens/orders'
import { tokensListSelector } from 'src/tokens/selectors'
import { getSupportedNetworkIdsForSend } from 'src/tokens/supportedNetworks'
import { isValidAddress } from 'src/web3/address'

/** Of letters alone: with digits and signs it could name a sum. */
const SYMBOL = /^[a-z]{1,10}$/i

/**
 * What a payment may be made in. A token that is named by its contract is that one or none. A symbol that the wallet
 * doesn't know leaves the payer free.
 * @param flow what the payer had chosen before. It holds when the payee asks for no token.
 */
export function tokenChoiceOf(asked: Payment | undefined, flow?: TokenChoice | null): TokenChoice {
  const { networkId, token } = asked ?? {}
  const { defaultTokenIdOverride, forceTokenId = false } = flow ?? {}
  const free = { networkId, defaultTokenIdOverride, forceTokenId }
  if (!token) return free
  const networkIds = networkId ? [networkId] : getSupportedNetworkIdsForSend()
  const name = token.toLowerCase()
  // On several networks there may be one, and the payer can pay where they have it.
  const [found] = tokensListSelector(currentState(), networkIds)
    .filter(({ address, symbol }) => address === name || symbol.toLowerCase() === name)
    .sort(sortByUsdBalance)
  if (!found && !isValidAddress(token)) {
    return { ...free, request: SYMBOL.test(token) ? `"${token}"` : undefined }
  }
  return {
    networkId,
    defaultTokenIdOverride: found?.tokenId,
    forceTokenId: true,
    unknownToken: found ? undefined : token,
  }
}
