/*
 * React hooks that give components tokens, prices and the wallet's value from the store. A single
 * token is looked up among all networks of the build, while the lists are limited to the networks
 * that useMultichainFeatures names for the purpose at hand or that the caller passes. The
 * selectors do the filtering and src/tokens/convert does the arithmetic; the hooks bring together
 * state, feature gates and arguments. Null or undefined stands for a value that can't be told, and
 * callers have to keep it apart from zero.
 */
import BigNumber from 'bignumber.js'
import { TIME_UNTIL_TOKEN_INFO_BECOMES_STALE } from 'src/config'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'
import { getLocalCurrencyCode, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import type { MoneyAmount } from 'src/localCurrency/types'
import { useFeatureGate, useMultichainFeatures, useNetworksAreKnown } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useSelector } from 'src/store/hooks'
import { convertLocalToTokenAmount, convertTokenToLocalAmount } from 'src/tokens/convert'
import {
  cashInTokensByNetworkIdSelector,
  cashOutTokensByNetworkIdSelector,
  spendTokensByNetworkIdSelector,
  swappableFromTokensByNetworkIdSelector,
  swappableToTokensByNetworkIdSelector,
  tokensByAddressSelector,
  tokensByCurrencySelector,
  tokensByIdSelector,
  tokensListSelector,
  tokensListWithAddressSelector,
  tokensWithTokenBalanceSelector,
  tokensWithUsdValueSelector,
  totalTokenBalanceSelector,
} from 'src/tokens/selectors'
import type { TokenInfo } from 'src/tokens/types'
import { deterministicShuffle } from 'src/utils/shuffle'
import { Currency } from 'src/web3/currencies'
import { networkConfig } from 'src/web3/networkConfig'
import type { NetworkId } from 'src/web3/networks'
import { walletAddressSelector } from 'src/web3/selectors'

/** All networks of this build. */
const networkIds = Object.values(networkConfig.networkToNetworkId)
/**
 * Made once for the module, so that each call hands the selector the same object. A literal inside
 * the hooks would be a new argument every time, which defeats a cache that compares arguments by
 * reference.
 */
const withPositionTokens = { networkIds, includePositionTokens: true }

// One token

export const useTokenInfo = (tokenId?: string | null): TokenInfo | undefined =>
  useSelector((state) =>
    tokenId ? tokensByIdSelector(state, withPositionTokens)[tokenId] : undefined
  )

/** For screens that make no sense without their token. */
export function useKnownToken(tokenId: string) {
  const token = useTokenInfo(tokenId)
  // An empty id and an unknown one both come back as undefined and end here. The error is thrown
  // while rendering, so an error boundary has to catch it.
  if (!token) throw new Error(`Token info not found for token ID ${tokenId}`)
  return token
}

/** One place for each id; empty where the token is unknown. */
export function useTokensInfo(tokenIds: string[]): (TokenInfo | undefined)[] {
  // The selector returns the whole map and the picking happens outside it. An array built inside
  // would be a new one at each run, which useSelector would take for a change.
  const tokens = useSelector((state) => tokensByIdSelector(state, withPositionTokens))
  // Order, length and duplicates follow tokenIds: for ['a', 'x'] with 'x' unknown the result is
  // [token a, undefined].
  return tokenIds.map((tokenId) => tokens[tokenId])
}

/**
 * The address is looked up exactly as given, without a change of case, so it must be spelled like
 * the selector's keys.
 */
export const useTokenInfoByAddress = (address?: string | null): TokenInfo | undefined =>
  useSelector((state) => (address ? tokensByAddressSelector(state)[address] : undefined))

export const useTokenInfoByCurrency = (currency: Currency): TokenInfo | undefined =>
  useSelector((state) => tokensByCurrencySelector(state)[currency])

/**
 * Symbols needn't be unique: the first match in the selector's order wins, and upper and lower
 * case are told apart.
 */
export const useTokenInfoWithAddressBySymbol = (symbol: string): TokenInfo | undefined =>
  useSelector((state) =>
    tokensListWithAddressSelector(state).find((token) => token.symbol === symbol)
  )

// Lists of tokens

export const useTokensList = () => useSelector((state) => tokensListSelector(state, networkIds))

export function useTokensWithTokenBalance() {
  // This networkIds hides the module's constant of the same name, which holds all networks.
  const { showBalances: networkIds } = useMultichainFeatures()
  return useSelector((state) => tokensWithTokenBalanceSelector(state, networkIds))
}

export const useTokensWithUsdValue = (networkIds: NetworkId[]) =>
  useSelector((state) => tokensWithUsdValueSelector(state, networkIds))

export function useCashInTokens() {
  const { showCico: networkIds } = useMultichainFeatures()
  return useSelector((state) => cashInTokensByNetworkIdSelector(state, networkIds))
}

export function useCashOutTokens(showZeroBalanceTokens = false) {
  const { showCico: networkIds } = useMultichainFeatures()
  return useSelector((state) =>
    cashOutTokensByNetworkIdSelector(state, networkIds, showZeroBalanceTokens)
  )
}

export function useSpendTokens() {
  const { showCico: networkIds } = useMultichainFeatures()
  return useSelector((state) => spendTokensByNetworkIdSelector(state, networkIds))
}

/** What can be swapped, and for what. While the experiment runs, each wallet has an order of its own. */
export function useSwappableTokens() {
  const { showSwap: networkIds } = useMultichainFeatures()
  const from = useSelector((state) => swappableFromTokensByNetworkIdSelector(state, networkIds))
  const to = useSelector((state) => swappableToTokensByNetworkIdSelector(state, networkIds))
  const walletAddress = useSelector(walletAddressSelector)

  const isShuffled = useFeatureGate(StatsigFeatureGates.SHUFFLE_SWAP_TOKENS_ORDER)

  // The wallet's address is the seed of the shuffle, so without one the selectors' order stays,
  // even if the gate is open. Both lists are shuffled by the same key and seed, and the flag tells
  // callers which order they got.
  if (walletAddress && isShuffled) {
    return {
      swappableFromTokens: deterministicShuffle(from, 'tokenId', walletAddress),
      swappableToTokens: deterministicShuffle(to, 'tokenId', walletAddress),
      areSwapTokensShuffled: true,
    }
  }
  return { swappableFromTokens: from, swappableToTokens: to, areSwapTokensShuffled: false }
}

// The wallet's value

/** In the local currency; null while it can't be told. */
export function useTotalTokenBalance() {
  const { showBalances: networkIds } = useMultichainFeatures()
  return useSelector((state) => totalTokenBalanceSelector(state, networkIds))
}

/**
 * Only null counts as unavailable. A total of zero is a known value and gives false.
 */
export const useTokensInfoUnavailable = (networkIds: NetworkId[]): boolean =>
  useSelector((state) => totalTokenBalanceSelector(state, networkIds) === null)

/** Whether money may be missing from the wallet's value: what nobody could read counts as nothing. */
export function useTotalHasGaps(): boolean {
  const networksAreKnown = useNetworksAreKnown()
  const showsPositions = useFeatureGate(StatsigFeatureGates.SHOW_POSITIONS)
  // Gaps in positions matter only while positions are shown.
  return useSelector(
    ({ tokens, positions }) =>
      !networksAreKnown || tokens.hasGaps || (showsPositions && positions.hasGaps)
  )
}

/** Also true of prices that have aged since they were read. */
export const useTokenPricesAreStale = (networkIds: NetworkId[]): boolean =>
  useSelector((state) => {
    // Tokens without a price are left out of the comparison as long as one has a price. If none
    // has, any token at all makes the answer true, while an empty list gives false. A price
    // without a time of reading counts as read at 0 and is therefore stale.
    const tokens = tokensListSelector(state, networkIds)
    const priced = tokens.filter(({ priceUsd }) => priceUsd !== null)
    const oldestCurrentPrice = Date.now() - TIME_UNTIL_TOKEN_INFO_BECOMES_STALE
    return priced.length > 0
      ? priced.some(({ priceFetchedAt = 0 }) => priceFetchedAt < oldestCurrentPrice)
      : tokens.length > 0
  })

// Amounts

export function useAmountAsUsd(amount: BigNumber, tokenId: string): BigNumber | null {
  const priceUsd = useTokenInfo(tokenId)?.priceUsd
  // A BigNumber is truthy even at zero, so a price of 0 gives an amount of 0, and null is left for
  // an unknown token or price. For example, 2.5 tokens at 0.4 give 1.
  return priceUsd ? amount.times(priceUsd) : null
}

export function useLocalToTokenAmount(
  localAmount: BigNumber | null | undefined,
  tokenId?: string
): BigNumber | null {
  const tokenInfo = useTokenInfo(tokenId)
  const usdToLocalRate = useSelector(usdToLocalCurrencyRateSelector)
  return convertLocalToTokenAmount({ localAmount, tokenInfo, usdToLocalRate })
}

export function useTokenToLocalAmount(
  tokenAmount: BigNumber | null | undefined,
  tokenId?: string
): BigNumber | null {
  const tokenInfo = useTokenInfo(tokenId)
  const usdToLocalRate = useSelector(usdToLocalCurrencyRateSelector)
  return convertTokenToLocalAmount({ tokenAmount, tokenInfo, usdToLocalRate })
}

/** The currency in which to show an amount of one of the wallet's first currencies, and its rate. */
export function useLocalCurrencyToShow(
  { currencyCode: amountCurrency, localAmount }: MoneyAmount,
  currencyInfo?: { localCurrencyCode: LocalCurrencyCode; localExchangeRate: string }
): {
  localCurrencyCode: LocalCurrencyCode
  localCurrencyExchangeRate: string | null
  amountCurrency: string
} {
  // These hooks run before the early returns because React needs the same hooks in the same order
  // at each render, even when their results go unused.
  const localCurrencyCode = useSelector(getLocalCurrencyCode)
  const usdToLocalRate = useSelector(usdToLocalCurrencyRateSelector)
  const tokenInfo = useTokenInfoWithAddressBySymbol(
    amountCurrency === Currency.Celo ? 'CELO' : amountCurrency
  )

  // The caller's rate comes first, then the one that came with the amount, and only then today's.
  if (currencyInfo) {
    return {
      localCurrencyCode: currencyInfo.localCurrencyCode,
      localCurrencyExchangeRate: currencyInfo.localExchangeRate,
      amountCurrency,
    }
  }
  if (localAmount) {
    // Without an argument toFixed writes plain digits at full precision: 1e-8 becomes
    // "0.00000001", where toString would give an exponent.
    return {
      localCurrencyCode: localAmount.currencyCode,
      localCurrencyExchangeRate: new BigNumber(localAmount.exchangeRate).toFixed(),
      amountCurrency,
    }
  }
  // The rate is what one token is worth: at 0.5 US dollars a token and 20 local units a dollar, it
  // is 10. Without a conversion the rate is null, though the currency is still returned.
  const rate = convertTokenToLocalAmount({
    tokenAmount: new BigNumber(1),
    tokenInfo,
    usdToLocalRate,
  })
  return { localCurrencyCode, localCurrencyExchangeRate: rate?.toFixed() ?? null, amountCurrency }
}
