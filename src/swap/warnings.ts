import BigNumber from 'bignumber.js'
import { NO_QUOTE_ERROR_MESSAGE, type SwapQuote } from 'src/swap/types'
import type { TokenInfo } from 'src/tokens/types'
import type { NetworkId } from 'src/web3/networks'

export interface WarningFacts {
  switchedToNetworkId: NetworkId | null
  quote: Pick<SwapQuote, 'preparedTransactions' | 'estimatedPriceImpact'> | null
  quoteError?: Error
  isQuoteOutOfDate: boolean
  amount: BigNumber
  balance: BigNumber
  nativeTokenBalanceDeficit?: BigNumber
  /** Nothing would be left to pay fees with. */
  spendsLastFeeCurrency: boolean
  toToken?: Pick<TokenInfo, 'priceUsd'>
  hasFailed: boolean
  priceImpactWarningThreshold: number
}

export const isNoQuoteError = (error?: Error) => !!error?.message.includes(NO_QUOTE_ERROR_MESSAGE)

/** At most one is on: the first, in this order, whose condition holds. */
export function getWarningStatuses({ quote, toToken, hasFailed, ...facts }: WarningFacts) {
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
    showNoUsdPriceWarning: !hasFailed && isCurrent && !!toToken && !toToken.priceUsd,
    showPriceImpactWarning:
      !hasFailed &&
      isCurrent &&
      !!impact &&
      new BigNumber(impact).gte(facts.priceImpactWarningThreshold),
    showMissingPriceImpactWarning: isCurrent && !!quote && !impact,
  }
  const first = Object.entries(conditions).find(([, holds]) => holds)?.[0]
  return Object.fromEntries(
    Object.keys(conditions).map((name) => [name, name === first])
  ) as typeof conditions
}
