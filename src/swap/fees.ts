import BigNumber from 'bignumber.js'
import { getFeeCurrencyAndAmounts } from 'src/chain/fees'
import type { SwapFee, SwapQuote } from 'src/swap/types'
import type { TokenInfo } from 'src/tokens/types'

export function getNetworkFee(quote: SwapQuote | null): SwapFee | undefined {
  const { feeCurrency, maxFeeAmount, estimatedFeeAmount } = getFeeCurrencyAndAmounts(
    quote?.preparedTransactions
  )
  if (!feeCurrency || !estimatedFeeAmount) return undefined
  return { token: feeCurrency, maxAmount: maxFeeAmount, amount: estimatedFeeAmount }
}

export function getAppFee(quote: SwapQuote | null, token: TokenInfo | undefined, sold: BigNumber) {
  if (!quote || !token) return undefined
  const percentage = new BigNumber(quote.appFeePercentageIncludedInPrice ?? 0)
  return { token, percentage, amount: sold.times(percentage).shiftedBy(-2) }
}

/** Its deficit, zero or negative, is what the wallet lacks of the native token for all that the swap takes. */
export function getCrossChainFee(quote: SwapQuote | null, token?: TokenInfo | null) {
  if (quote?.swapType !== 'cross-chain' || !token) return undefined
  const whole = (units: string) => new BigNumber(units).shiftedBy(-token.decimals)
  const network = getNetworkFee(quote)
  const maxAmount = whole(quote.maxCrossChainFee)
  const left = token.balance
    // The node wants the highest fee to be there, whatever it takes in the end.
    .minus((network?.token?.tokenId === token.tokenId && network.maxAmount) || 0)
    .minus(maxAmount)
    .minus(quote.fromTokenId === token.tokenId ? whole(quote.sellAmount) : 0)
  return {
    token,
    amount: whole(quote.estimatedCrossChainFee),
    maxAmount,
    nativeTokenBalanceDeficit: BigNumber.min(0, left),
  }
}
