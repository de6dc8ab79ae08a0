import { formatValueToDisplay } from 'src/components/formatValueToDisplay'
import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { type Payment, readAmount } from 'src/send/payLink'
import type { TokenChoice } from 'src/send/types'
import { currentState } from 'src/store/currentStore'
import { sortByUsdBalance } from 'src/tokens/orders'
import { tokensListSelector } from 'src/tokens/selectors'
import { getSupportedNetworkIdsForSend } from 'src/tokens/supportedNetworks'
import { quoted } from 'src/utils/text'
import { isValidAddress } from 'src/web3/address'

/** As in "20.00 USD". What can't be read stands in quotation marks. */
function sumOf({ amount, currencyCode = getLocalCurrencyCode(currentState()) }: Payment) {
  const read = readAmount(amount)
  const sum = read ? read.gt(0) && formatValueToDisplay(read) : quoted(amount)
  return sum ? `${sum} ${currencyCode}` : undefined
}

/**
 * What a payment may be made in. A token that is named by its contract is that one or none. A symbol that the wallet
 * doesn't know leaves the payer free.
 * @param flow what the payer had chosen before. It holds when the payee asks for no token.
 */
export function tokenChoiceOf(asked: Payment | undefined, flow?: TokenChoice | null): TokenChoice {
  const { networkId, token } = asked ?? {}
  const { defaultTokenIdOverride, forceTokenId = false } = flow ?? {}
  const sum = asked && sumOf(asked)
  const free = { networkId, defaultTokenIdOverride, forceTokenId, request: sum }
  if (!token) return free
  const networkIds = networkId ? [networkId] : getSupportedNetworkIdsForSend()
  const name = token.toLowerCase()
  // On several networks there may be one, and the payer can pay where they have it.
  const [found] = tokensListSelector(currentState(), networkIds)
    .filter(({ address, symbol }) => address === name || symbol.toLowerCase() === name)
    .sort(sortByUsdBalance)
  if (!found && !isValidAddress(token)) {
    const symbol = quoted(token)
    return { ...free, request: sum ? `${sum} (${symbol})` : symbol }
  }
  return {
    networkId,
    defaultTokenIdOverride: found?.tokenId,
    forceTokenId: true,
    unknownToken: found ? undefined : token,
    request: sum,
  }
}
