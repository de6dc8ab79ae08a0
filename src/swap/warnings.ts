import BigNumber from 'bignumber.js'
import { NO_QUOTE_ERROR_MESSAGE, type SwapQuote } from 'src/swap/types'
import type { TokenInfo } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'

type Priced = Pick<TokenInfo, 'priceUsd'>

export interface WarningFacts {
  switchedToNetworkId: NetworkId | null
  quote: Pick<SwapQuote, 'preparedTransactions' | 'estimatedPriceImpact' | 'price'> | null
  quoteError?: Error
  isQuoteOutOfDate: boolean
  amount: BigNumber
  balance: BigNumber
  nativeTokenBalanceDeficit?: BigNumber
  /** Nothing would be left to pay fees with. */
  spendsLastFeeCurrency: boolean
  fromToken?: Priced
  toToken?: Priced
  hasFailed: boolean
  priceImpactWarningThreshold: number
}

export const isNoQuoteError = (error?: Error) => !!error?.message.includes(NO_QUOTE_ERROR_MESSAGE)

/**
 * How much less is worth what comes than what is given, in percent. A service may state less than that.
 * @param price how many of the one token one of the other buys
 */
export function getLoss(price: BigNumber.Value, fromToken?: Priced, toToken?: Priced) {
  const given = fromToken?.priceUsd
  const got = toToken?.priceUsd?.times(price)
  return given && got ? given.minus(got).div(given).times(100) : new BigNumber(0)
}

/** At most one is on: the first, in this order, whose condition holds. */
export function getWarningStatuses(facts: WarningFacts) {
  const { quote, fromToken, toToken, hasFailed, priceImpactWarningThreshold } = facts
  const isCurrent = !facts.isQuoteOutOfDate
  const preparation = isCurrent && quote?.preparedTransactions.type
  const impact = quote?.estimatedPriceImpact
  const conditions = {
    showSwitchedToNetworkWarning: !!facts.switchedToNetworkId,
    showUnsupportedTokensWarning: isCurrent && isNoQuoteError(facts.quoteError),
    showInsufficientBalanceWarning: facts.amount.gt(facts.balance),
    showCrossChainFeeWarning: isCurrent && !!facts.nativeTokenBalanceDeficit?.lt(0),
    showDecreaseSpendForGasWarning: preparation === 'need-decrease-spend-amount-for-gas',
    showNotEnoughBalanceForGasWarning: preparation === 'not-enough-balance-for-gas',
    showMaxSwapAmountWarning: facts.spendsLastFeeCurrency && !hasFailed,
    showNoUsdPriceWarning: isCurrent && !!toToken && !toToken.priceUsd,
    showPriceImpactWarning:
      isCurrent &&
      !!impact &&
      BigNumber.max(impact, getLoss(quote.price, fromToken, toToken)).gte(
        priceImpactWarningThreshold
      ),
    showMissingPriceImpactWarning: isCurrent && !!quote && !impact,
  }
  const first = Object.entries(conditions).find(([, holds]) => holds)?.[0]
  return Object.fromEntries(
    Object.keys(conditions).map((name) => [name, name === first])
  ) as typeof conditions
}
