/*
 * Turns the stored balances, the positions and their prices into the token lists that features
 * read. The central step merges stored tokens with those found in positions, parses the numbers
 * and separates current prices from old ones. Its result becomes a list, and the other selectors
 * filter, sort, group or sum that list, often one building on another. Results are memoized by the
 * identity of their inputs, so network lists are made identical first and shared arrays are not
 * changed in place. Icons and fee currencies are worked out over all networks at once.
 */
import { createSelector } from '@reduxjs/toolkit'
import BigNumber from 'bignumber.js'
import { TIME_UNTIL_TOKEN_INFO_BECOMES_STALE } from 'src/config'
import { usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import { appInfo } from 'src/platform/appInfo'
import type { PositionToken } from 'src/positions/types'
import { getDynamicConfigParams, getFeatureGate } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs, StatsigFeatureGates } from 'src/statsig/types'
import type { StoreState } from 'src/store/StoreState'
import {
  isFeeCurrency,
  isHeld,
  isWorthSomething,
  readPrice,
  tokenBalanceHasAddress,
  usdBalance,
} from 'src/tokens/facts'
import {
  sortByUsdBalance,
  sortByValueThenBalanceThenName,
  sortByValueThenBalanceThenNetwork,
  sortFeeCurrencies,
} from 'src/tokens/orders'
import type { StoredTokenBalance, TokenInfo } from 'src/tokens/types'
import { isVersionBelowMinimum } from 'src/utils/versions'
import { Currency } from 'src/web3/currencies'
import { networkConfig } from 'src/web3/networkConfig'
import { NetworkId } from 'src/web3/networks'

type TokensById = Record<string, TokenInfo | undefined>
/**
 * A plain list asks for stored tokens only. Position tokens have to be requested through the
 * object form.
 */
type Networks =
  | NetworkId[]
  | {
      networkIds: NetworkId[]
      /** Also tokens that the wallet has only inside positions. */
      includePositionTokens?: boolean
    }

/**
 * Made once, so that selectors over all networks receive the same array at every call.
 */
const allNetworkIds = Object.values(NetworkId)

// Callers make a new list of networks at every call. Selectors compare their arguments by identity, so
// equal lists are replaced by the one that came first.
const knownLists = new Map<string, NetworkId[]>()

/**
 * The array that comes first is kept and handed to later callers, so nobody may change it after
 * passing it in; its contents would no longer match its key.
 */
function sameList(networkIds: NetworkId[]): NetworkId[] {
  // The key keeps the order: "a,b" and "b,a" are two lists, each with its own result.
  const key = networkIds.join()
  const known = knownLists.get(key) ?? networkIds
  knownLists.set(key, known)
  return known
}

/**
 * The object form may be new at every call as well. Splitting it into a shared list and a boolean
 * gives the memoized selector two inputs that stay equal while their content does.
 */
const networksOf = (_state: StoreState, networks: Networks) =>
  sameList(Array.isArray(networks) ? networks : networks.networkIds)

const includesPositionTokens = (_state: StoreState, networks: Networks) =>
  !Array.isArray(networks) && !!networks.includePositionTokens

const tokenBalancesSelector = (state: StoreState) => state.tokens.tokenBalances
export const tokenFetchLoadingSelector = (state: StoreState) => state.tokens.loading
export const tokenFetchErrorSelector = (state: StoreState) => state.tokens.error

/**
 * Every token that occurs in the positions, at any depth. Only shares that the wallet holds directly
 * have a balance.
 */
const positionTokensSelector = createSelector(
  [(state: StoreState) => state.positions.positions],
  (positions) => {
    // Keyed by id, so a token that occurs in several positions comes out once.
    const tokens = new Map<string, PositionToken>()
    const visit = (token: PositionToken, isHeldDirectly: boolean) => {
      // A direct holding replaces whatever was noted before, while a nested occurrence never
      // replaces anything. A token first met inside a position gets "0"; if it is later found held
      // directly with "5", the entry becomes "5", and further nested finds leave it so.
      if (isHeldDirectly || !tokens.has(token.tokenId)) {
        tokens.set(token.tokenId, { ...token, balance: isHeldDirectly ? token.balance : '0' })
      }
      if (token.type === 'app-token') {
        visitAll(token.tokens)
      }
    }
    // The default covers tokens that list nothing inside. The two functions call each other, which
    // works because the first call comes after both are defined.
    const visitAll = (inside: PositionToken[] = []) => {
      for (const token of inside) visit(token, false)
    }
    for (const position of positions) {
      // A position of type app-token is itself a token in the wallet. The other positions aren't
      // tokens, so just their contents are visited, all with balance "0".
      if (position.type === 'app-token') visit(position, true)
      else visitAll(position.tokens)
    }
    return [...tokens.values()]
  }
)

/** The tokens of the given networks by their id, those known only from positions last. */
export const tokensByIdSelector = createSelector(
  [
    tokenBalancesSelector,
    positionTokensSelector,
    (state: StoreState) => state.positions.positionsFetchedAt,
    networksOf,
    includesPositionTokens,
  ],
  (stored, positionTokens, positionsFetchedAt, networkIds, includePositionTokens): TokensById => {
    // A new map, so the additions below don't touch the state. It keeps insertion order, which
    // puts tokens added from positions after the stored ones.
    const tokens = new Map<string, StoredTokenBalance & { isFromPosition?: boolean }>(
      Object.entries(stored)
    )
    for (const {
      tokenId,
      networkId,
      address,
      decimals,
      symbol,
      balance,
      ...rest
    } of positionTokens) {
      if (!networkIds.includes(networkId)) continue
      // The service says "0" of what it has no price for.
      const priceUsd = rest.priceUsd === '0' ? undefined : rest.priceUsd
      // The price counts as being as old as the fetch of the positions, so it goes stale by the
      // same rule as a stored one.
      const price = { priceUsd, priceFetchedAt: positionsFetchedAt }
      const known = tokens.get(tokenId)
      // Fills a gap in a stored token, whether or not position tokens were asked for. A stored
      // price is kept, even an old one, and the stored balance isn't touched.
      if (known && !known.priceUsd && priceUsd) {
        tokens.set(tokenId, { ...known, ...price })
      } else if (!known && includePositionTokens) {
        const token = { tokenId, networkId, address, decimals, symbol, name: symbol, balance }
        tokens.set(tokenId, { ...token, ...price, isFromPosition: true })
      }
    }

    // With a limit of 60,000 ms and a clock at 100,000, the bound is 40,000: a price taken at
    // 40,000 is still current, one taken at 39,999 is not. A price without a time counts as taken
    // at 0.
    const oldestCurrentPrice = Date.now() - TIME_UNTIL_TOKEN_INFO_BECOMES_STALE
    const result: TokensById = {}
    for (const [tokenId, token] of tokens) {
      // A null balance means unknown, so the token is left out instead of appearing with zero.
      // Stored tokens of other networks are dropped here too.
      if (token.balance === null || !networkIds.includes(token.networkId)) continue
      const lastKnownPriceUsd = readPrice(token.priceUsd)
      const isCurrent = (token.priceFetchedAt ?? 0) >= oldestCurrentPrice
      // The spread comes first so that the parsed numbers replace the stored strings. An outdated
      // price survives only as the last known one.
      result[tokenId] = {
        ...token,
        balance: new BigNumber(token.balance),
        lastKnownPriceUsd,
        priceUsd: isCurrent ? lastKnownPriceUsd : null,
      }
    }
    return result
  }
)

/**
 * The cast drops the undefined that the record type allows for missing ids; the loop above writes
 * nothing but real tokens.
 */
export const tokensListSelector = createSelector(
  [tokensByIdSelector],
  (tokens) => Object.values(tokens) as TokenInfo[]
)

const allTokensSelector = (state: StoreState) => tokensListSelector(state, allNetworkIds)

export const networksIconSelector = createSelector([allTokensSelector], (tokens) => {
  const icons: Partial<Record<NetworkId, string>> = {}
  for (const { networkId, networkIconUrl } of tokens) {
    // The first icon found for a network stays. A token without one leaves the place open for the
    // next token.
    icons[networkId] ??= networkIconUrl
  }
  return icons
})

// Celo's tokens, for what knows them by address or by their old names

const celoNetworkIds = [networkConfig.defaultNetworkId]

/**
 * Tokens without an address are dropped, as they would have no key. The longer name is put on a
 * copy, so it shows up just in selectors built on this one.
 */
export const tokensByAddressSelector = createSelector(
  [(state: StoreState) => tokensListSelector(state, celoNetworkIds)],
  (tokens): TokensById =>
    Object.fromEntries(
      tokens.filter(tokenBalanceHasAddress).map((token) => {
        // The name "Dollar" with the bridge "X" becomes "Dollar (X)".
        const name = token.bridge ? `${token.name} (${token.bridge})` : token.name
        return [token.address, { ...token, name }]
      })
    )
)

export const tokensListWithAddressSelector = createSelector(
  [tokensByAddressSelector],
  (tokens) => Object.values(tokens) as TokenInfo[]
)

export const tokensWithTokenBalanceAndAddressSelector = createSelector(
  [tokensListWithAddressSelector],
  (tokens) => tokens.filter(isHeld)
)

/**
 * Sorting works in place, and the list is the cached result of another selector, hence the copy.
 */
export const tokensByUsdBalanceSelector = createSelector(
  [tokensListWithAddressSelector],
  (tokens) => [...tokens].sort(sortByUsdBalance)
)

export const tokensByCurrencySelector = createSelector(
  [tokensListWithAddressSelector],
  (tokens): Partial<Record<Currency, TokenInfo>> => {
    // The match is exact, including case, and the first token found wins. A currency without a
    // match is undefined.
    const withSymbol = (symbol: string) => tokens.find((token) => token.symbol === symbol)
    return {
      [Currency.Dollar]: withSymbol('cUSD'),
      [Currency.Euro]: withSymbol('cEUR'),
      [Currency.Celo]: withSymbol('CELO'),
    }
  }
)

// What the wallet holds

export const tokensWithTokenBalanceSelector = createSelector([tokensListSelector], (tokens) =>
  tokens.filter(isHeld)
)

export const tokensWithUsdValueSelector = createSelector([tokensListSelector], (tokens) =>
  tokens.filter((token) => isWorthSomething(usdBalance(token)))
)

/**
 * Starting from 0 makes the sum of an empty list 0 instead of an error.
 */
const sum = (amounts: BigNumber[]) =>
  amounts.reduce((total, amount) => total.plus(amount), new BigNumber(0))

/** In the local currency; null while it can't be told. */
export const totalTokenBalanceSelector = createSelector(
  [
    tokensListSelector,
    tokensWithUsdValueSelector,
    usdToLocalCurrencyRateSelector,
    tokenFetchLoadingSelector,
    tokenFetchErrorSelector,
  ],
  (tokens, tokensWithUsdValue, usdToLocalRate, isLoading, hasFailed): BigNumber | null =>
    isLoading || hasFailed || usdToLocalRate === null || !tokens.length
      ? null
      : sum(tokensWithUsdValue.map(usdBalance)).times(usdToLocalRate)
)

/** In the local currency, at the last known prices; null while it can't be told. */
export const lastKnownTokenBalancesSelector = createSelector(
  [tokensListSelector, usdToLocalCurrencyRateSelector],
  (tokens, usdToLocalRate): BigNumber | null => {
    // No tokens at all gives null, whereas tokens that are worth nothing give 0. Unlike the total
    // above, this one doesn't wait for a fetch or react to its failure.
    if (usdToLocalRate === null || !tokens.length) return null
    const values = tokens.map(({ balance, lastKnownPriceUsd }) =>
      balance.times(lastKnownPriceUsd ?? 0)
    )
    // The filter runs on dollar values before the conversion, so its threshold doesn't shift with
    // the local currency. A balance of 200 at 0.5 is 100 dollars; if that passes, a rate of 1.2
    // makes it 120.
    return sum(values.filter(isWorthSomething)).times(usdToLocalRate)
  }
)

/**
 * The filter already returns a new array, so sorting it in place leaves the cached list alone.
 */
export const sortedTokensWithBalanceOrShowZeroBalanceSelector = createSelector(
  [tokensListSelector],
  (tokens) =>
    tokens
      .filter((token) => isHeld(token) || token.showZeroBalance)
      .sort(sortByValueThenBalanceThenNetwork)
)

export const sortedTokensWithBalanceSelector = createSelector(
  [sortedTokensWithBalanceOrShowZeroBalanceSelector],
  (tokens) => tokens.filter(isHeld)
)

// What a token can be used for

const canBeBought = ({ isSwappable, isManuallyImported, minimumAppVersionToSwap }: TokenInfo) =>
  isSwappable ||
  isManuallyImported ||
  (!!minimumAppVersionToSwap && !isVersionBelowMinimum(appInfo.version, minimumAppVersionToSwap))

/**
 * A held token is listed even when it can't be bought, so that it can still be swapped away.
 */
export const swappableFromTokensByNetworkIdSelector = createSelector(
  [tokensListSelector],
  (tokens) =>
    tokens
      .filter((token) => canBeBought(token) || isHeld(token))
      .sort(sortByValueThenBalanceThenName)
)

/**
 * Whatever can be bought has passed the filter above, so narrowing that list loses nothing and
 * keeps its order.
 */
export const swappableToTokensByNetworkIdSelector = createSelector(
  [swappableFromTokensByNetworkIdSelector],
  (tokens) => tokens.filter(canBeBought)
)

export const cashInTokensByNetworkIdSelector = createSelector([tokensListSelector], (tokens) =>
  tokens.filter((token) => token.isCashInEligible)
)

/**
 * A token that isn't held appears only if the caller asks for such tokens and the token itself
 * allows it; eligibility is required either way.
 */
export const cashOutTokensByNetworkIdSelector = createSelector(
  [
    tokensListSelector,
    (_state: StoreState, _networkIds: NetworkId[], showZeroBalanceTokens: boolean) =>
      showZeroBalanceTokens,
  ],
  (tokens, showZeroBalanceTokens) =>
    tokens.filter(
      (token) =>
        token.isCashOutEligible &&
        (isHeld(token) || (showZeroBalanceTokens && token.showZeroBalance))
    )
)

export const spendTokensByNetworkIdSelector = createSelector([tokensListSelector], (tokens) =>
  tokens.filter(({ tokenId }) => networkConfig.spendTokenIds.includes(tokenId))
)

/** The tokens that can be sent as a link, on the networks that have a contract for it. */
export const jumpstartSendTokensSelector = createSelector(
  [
    (state: StoreState) => {
      // The configuration is read at each call. The new array of keys does no harm to memoization,
      // because the token selectors swap it for the known equal list.
      const { jumpstartContracts } = getDynamicConfigParams(
        DynamicConfigs[StatsigDynamicConfigs.WALLET_JUMPSTART_CONFIG]
      )
      return sortedTokensWithBalanceSelector(state, Object.keys(jumpstartContracts) as NetworkId[])
    },
  ],
  (tokens) => tokens.filter(tokenBalanceHasAddress)
)

export const importedTokensSelector = createSelector([tokensListSelector], (tokens) =>
  getFeatureGate(StatsigFeatureGates.SHOW_IMPORT_TOKENS_FLOW)
    ? tokens.filter((token) => token.isManuallyImported)
    : []
)

// What network fees can be paid with

export const _feeCurrenciesByNetworkIdSelector = createSelector([allTokensSelector], (tokens) => {
  const byNetwork: Partial<Record<NetworkId, TokenInfo[]>> = {}
  for (const token of tokens.filter(isFeeCurrency)) {
    byNetwork[token.networkId] = [...(byNetwork[token.networkId] ?? []), token]
  }
  // These arrays were built just above, so they can be sorted in place.
  for (const feeCurrencies of Object.values(byNetwork)) {
    feeCurrencies.sort(sortFeeCurrencies)
  }
  return byNetwork
})

/**
 * One shared empty array: a new one at each call would look like a change to whatever compares by
 * identity.
 */
const none: TokenInfo[] = []

/** In the order in which a transaction tries them. */
export const feeCurrenciesSelector = (state: StoreState, networkId: NetworkId): TokenInfo[] =>
  _feeCurrenciesByNetworkIdSelector(state)[networkId] ?? none

/**
 * Sorted within each network, but not across networks.
 */
export const allFeeCurrenciesSelector = createSelector(
  [_feeCurrenciesByNetworkIdSelector],
  (byNetwork) => Object.values(byNetwork).flat()
)

/**
 * Any amount above zero counts here, without the test for held tokens used elsewhere.
 */
export const feeCurrenciesWithPositiveBalancesSelector = createSelector(
  [feeCurrenciesSelector],
  (tokens) => tokens.filter(({ balance }) => balance.gt(0))
)
