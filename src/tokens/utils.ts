import BigNumber from 'bignumber.js'
import { STABLE_TRANSACTION_MIN_AMOUNT, TOKEN_MIN_AMOUNT } from 'src/config'
import { getDynamicConfigParams, getMultichainFeatures } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import type { TokenInfo } from 'src/tokens/types'
import { ONE_DAY_IN_MILLIS, ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { CiCoCurrency, Currency } from 'src/web3/currencies'
import { networkConfig } from 'src/web3/networkConfig'

export const isNativeTokenBalance = (token: Pick<TokenInfo, 'isNative'>): boolean =>
  !!token.isNative

export const tokenBalanceHasAddress = <Token extends { address?: string | null }>(
  token: Token
): token is Token & { address: string } => !!token.address

/** The token can pay network fees, in one way or another. */
export const isFeeCurrency = (
  token?: Pick<TokenInfo, 'isNative' | 'isFeeCurrency' | 'feeCurrencyAdapterAddress'>
): boolean => !!(token?.isNative || token?.isFeeCurrency || token?.feeCurrencyAdapterAddress)

/** What is held counts from here on; less is dust that no fee could move. */
export const isHeld = (token: Pick<TokenInfo, 'balance'>) => token.balance.gt(TOKEN_MIN_AMOUNT)

export const isWorthSomething = (valueUsd: BigNumber) => valueUsd.gt(STABLE_TRANSACTION_MIN_AMOUNT)

/** Null for what the service sends in place of a price that it doesn't know. */
export function readPrice(price: BigNumber.Value | null | undefined): BigNumber | null {
  const value = new BigNumber(price ?? Number.NaN)
  return value.isFinite() && value.gte(0) ? value : null
}

/** In US dollars; 0 without a current price. */
export const usdBalance = (token: Pick<TokenInfo, 'balance' | 'priceUsd'>): BigNumber =>
  token.balance.times(token.priceUsd ?? 0)

// Orders

type Order = (a: TokenInfo, b: TokenInfo) => number

/** By the first of these orders that tells the two apart. */
const inOrderOf =
  (...orders: Order[]): Order =>
  (a, b) => {
    for (const order of orders) {
      const result = order(a, b)
      if (result) return result
    }
    return 0
  }

const highestFirst =
  (amountOf: (token: TokenInfo) => BigNumber): Order =>
  (a, b) =>
    amountOf(b).comparedTo(amountOf(a)) ?? 0

const first =
  (isFirst: (token: TokenInfo) => unknown): Order =>
  (a, b) =>
    Number(!!isFirst(b)) - Number(!!isFirst(a))

const byText =
  (textOf: (token: TokenInfo) => string): Order =>
  (a, b) =>
    textOf(a).localeCompare(textOf(b))

const isPriced = (token: TokenInfo) => token.priceUsd !== null
const neitherIsPriced =
  (order: Order): Order =>
  (a, b) =>
    isPriced(a) || isPriced(b) ? 0 : order(a, b)

export const sortByUsdBalance = highestFirst(usdBalance)
const byBalance = highestFirst((token) => token.balance)

/** The order in which tokens are tried as payment of a network fee. */
export const sortFeeCurrencies = inOrderOf(
  first((token) => token.isNative),
  first(isPriced),
  neitherIsPriced(byBalance),
  sortByUsdBalance
)

export const sortByValueThenBalanceThenName = inOrderOf(
  sortByUsdBalance,
  byBalance,
  first(isPriced),
  byText((token) => token.name)
)

export const sortByValueThenBalanceThenNetwork = inOrderOf(
  sortByUsdBalance,
  byBalance,
  first((token) => token.isNative),
  byText((token) => token.networkId)
)

export const sortFirstStableThenCeloThenOthersByUsdBalance = inOrderOf(
  first((token) => token.isFeeCurrency),
  (a, b) => (a.isFeeCurrency && b.isFeeCurrency ? first((t) => t.symbol !== 'CELO')(a, b) : 0),
  first(isPriced),
  neitherIsPriced(byBalance),
  sortByUsdBalance
)

/** As the remote configuration orders them, then the others. */
export function sortCicoTokens(a: TokenInfo, b: TokenInfo): number {
  const { tokenInfo } = getDynamicConfigParams(
    DynamicConfigs[StatsigDynamicConfigs.CICO_TOKEN_INFO]
  )
  const orderOf = ({ tokenId }: TokenInfo) => tokenInfo[tokenId]?.cicoOrder || Infinity
  const [orderA, orderB] = [orderOf(a), orderOf(b)]
  return orderA === orderB ? sortFirstStableThenCeloThenOthersByUsdBalance(a, b) : orderA - orderB
}

// Currencies by their old names

const currencyNames: Record<string, Currency> = {
  CELO: Currency.Celo,
  CGLD: Currency.Celo,
  CUSD: Currency.Dollar,
  CEUR: Currency.Euro,
}

export const resolveCurrency = (text: string): Currency | undefined =>
  currencyNames[text.toUpperCase()]

export function resolveCICOCurrency(text: string): CiCoCurrency {
  switch (text.toUpperCase()) {
    case 'CUSD':
      return CiCoCurrency.cUSD
    case 'CEUR':
      return CiCoCurrency.cEUR
    case 'CREAL':
      return CiCoCurrency.cREAL
    default:
      return CiCoCurrency.CELO
  }
}

export function getHigherBalanceCurrency(
  currencies: Currency[],
  tokens: Partial<Record<Currency, TokenInfo>>
): Currency | undefined {
  let highest: Currency | undefined
  let highestValue = new BigNumber(0)
  for (const currency of currencies) {
    const token = tokens[currency]
    const value = token && usdBalance(token)
    if (value?.gt(highestValue)) {
      highest = currency
      highestValue = value
    }
  }
  return highest
}

// Analytics

export function tokenSymbolToAnalyticsCurrency(symbol: string): string {
  if (symbol === 'cREAL') return 'cReal'
  return symbol === 'CELO' ? 'cGLD' : symbol
}

/** What events about a token say of it. */
export const getTokenAnalyticsProps = (token: TokenInfo) => ({
  symbol: token.symbol,
  address: token.address,
  balanceUsd: usdBalance(token).toNumber(),
  networkId: token.networkId,
  tokenId: token.tokenId,
})

// What a token can do

export const tokenSupportsComments = (token?: TokenInfo): boolean =>
  !!token?.canTransferWithComment &&
  token.symbol !== 'CELO' &&
  token.networkId === networkConfig.defaultNetworkId

/** The price of yesterday is from yesterday, give or take an hour. */
export function isHistoricalPriceUpdated(token: TokenInfo): boolean {
  const lastDay = token.historicalPricesUsd?.lastDay
  const yesterday = Date.now() - ONE_DAY_IN_MILLIS
  return !!lastDay && Math.abs(lastDay.at - yesterday) < ONE_HOUR_IN_MILLIS
}

// Conversions

interface Conversion {
  tokenInfo?: Pick<TokenInfo, 'priceUsd'>
  usdToLocalRate: BigNumber.Value | null
}

/** Null when the price or the rate is missing, or when nothing can be bought because the price is 0. */
export function convertLocalToTokenAmount({
  localAmount,
  tokenInfo,
  usdToLocalRate,
}: Conversion & { localAmount?: BigNumber | null }): BigNumber | null {
  const priceUsd = tokenInfo?.priceUsd
  return localAmount && usdToLocalRate && priceUsd && !priceUsd.isZero()
    ? localAmount.div(usdToLocalRate).div(priceUsd)
    : null
}

export function convertTokenToLocalAmount({
  tokenAmount,
  tokenInfo,
  usdToLocalRate,
}: Conversion & { tokenAmount?: BigNumber | null }): BigNumber | null {
  const priceUsd = tokenInfo?.priceUsd
  return tokenAmount && usdToLocalRate && priceUsd
    ? tokenAmount.times(priceUsd).times(usdToLocalRate)
    : null
}

// Networks on which the remote configuration offers a feature

export const getSupportedNetworkIdsForTokenBalances = () => getMultichainFeatures().showBalances
export const getSupportedNetworkIdsForSend = () => getMultichainFeatures().showSend
export const getSupportedNetworkIdsForSwap = () => getMultichainFeatures().showSwap
export const getSupportedNetworkIdsForWalletConnect = () =>
  getMultichainFeatures().showWalletConnect
export const getSupportedNetworkIdsForApprovalTxsInHomefeed = () =>
  getMultichainFeatures().showApprovalTxsInHomefeed
