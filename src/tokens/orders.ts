/*
 * Comparators for lists of tokens, put together from small orders. inOrderOf asks them one after
 * the other, and an order returns 0 to leave the decision to the next.
 */
import type BigNumber from 'bignumber.js'
import { getDynamicConfigParams } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { usdBalance } from 'src/tokens/facts'
import type { TokenInfo } from 'src/tokens/types'

type Order = (a: TokenInfo, b: TokenInfo) => number

/** Sorts by the first of these orders that tells two tokens apart. */
const inOrderOf =
  (...orders: Order[]): Order =>
  (a, b) => {
    for (const order of orders) {
      const result = order(a, b)
      if (result) return result
    }
    return 0
  }

/**
 * comparedTo gives null when an amount is NaN, which counts as a tie here.
 */
const highestFirst =
  (amountOf: (token: TokenInfo) => BigNumber): Order =>
  (a, b) =>
    amountOf(b).comparedTo(amountOf(a)) ?? 0

/**
 * If only a qualifies, the result is 0 - 1 = -1, and a comes first.
 */
const first =
  (isFirst: (token: TokenInfo) => unknown): Order =>
  (a, b) =>
    Number(!!isFirst(b)) - Number(!!isFirst(a))

const byText =
  (textOf: (token: TokenInfo) => string): Order =>
  (a, b) =>
    textOf(a).localeCompare(textOf(b))

const isPriced = (token: TokenInfo) => token.priceUsd !== null
/**
 * Steps aside as soon as one of the two has a price, so that balances of different tokens are
 * compared only where no value in dollars exists.
 */
const neitherIsPriced =
  (order: Order): Order =>
  (a, b) =>
    isPriced(a) || isPriced(b) ? 0 : order(a, b)

export const sortByUsdBalance = highestFirst(usdBalance)
export const sortByBalance = highestFirst((token) => token.balance)

/** The order in which tokens are tried as payment of a network fee. */
export const sortFeeCurrencies = inOrderOf(
  first((token) => token.isNative),
  first(isPriced),
  neitherIsPriced(sortByBalance),
  sortByUsdBalance
)

export const sortByValueThenBalanceThenName = inOrderOf(
  sortByUsdBalance,
  sortByBalance,
  first(isPriced),
  byText((token) => token.name)
)

export const sortByValueThenBalanceThenNetwork = inOrderOf(
  sortByUsdBalance,
  sortByBalance,
  first((token) => token.isNative),
  byText((token) => token.networkId)
)

/**
 * Among fee currencies those other than CELO come first; the second order is a tie unless both
 * tokens are fee currencies.
 */
export const sortFirstStableThenCeloThenOthersByUsdBalance = inOrderOf(
  first((token) => token.isFeeCurrency),
  (a, b) => (a.isFeeCurrency && b.isFeeCurrency ? first((t) => t.symbol !== 'CELO')(a, b) : 0),
  first(isPriced),
  neitherIsPriced(sortByBalance),
  sortByUsdBalance
)

/** First those that the remote configuration puts in order, then the others. */
export function sortCicoTokens(a: TokenInfo, b: TokenInfo): number {
  const { tokenInfo } = getDynamicConfigParams(
    DynamicConfigs[StatsigDynamicConfigs.CICO_TOKEN_INFO]
  )
  // A missing order and an order of 0 both become Infinity and sort last.
  const orderOf = ({ tokenId }: TokenInfo) => tokenInfo[tokenId]?.cicoOrder || Infinity
  const [orderA, orderB] = [orderOf(a), orderOf(b)]
  // Equality is tested first because Infinity - Infinity is NaN, which is no valid result for a
  // comparator. An order of 2 against none gives -Infinity, so the token with the order leads.
  return orderA === orderB ? sortFirstStableThenCeloThenOthersByUsdBalance(a, b) : orderA - orderB
}
