import BigNumber from 'bignumber.js'
import type { SendProperties } from 'src/jumpstart/events'
import { getLocalCurrencyCode, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { currentState } from 'src/store/currentStore'
import type { TokenInfo } from 'src/tokens/types'

/** A token without a price is worth nothing. */
export const inUsd = (amount: BigNumber.Value, { priceUsd }: TokenInfo) =>
  new BigNumber(amount).times(priceUsd ?? 0)

/** What the events on the way of a deposit tell. */
export const getSendProperties = (token: TokenInfo, tokenAmount: string): SendProperties => ({
  localCurrency: getLocalCurrencyCode(currentState()),
  localCurrencyExchangeRate: usdToLocalCurrencyRateSelector(currentState()),
  tokenSymbol: token.symbol,
  tokenAmount,
  amountInUsd: inUsd(tokenAmount, token).toFixed(2),
  tokenId: token.tokenId,
  networkId: token.networkId,
})
