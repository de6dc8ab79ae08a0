/*
 * Answers the wallet's questions about tokens, prices, balances, exchange rates and past
 * transactions. Token facts come from the shared table and prices from `priceAt`, while balances
 * are asked of the chain for each request and transactions of the feed service. The GraphQL route
 * tells its operations apart by a field name in the query and wraps each result under that name.
 */
import { type Address, encodeFunctionData, erc20Abi, type Hex } from 'viem'
import type { Chain } from '../chains/chain'
import { Refusal, type Routes } from '../http'
import { priceAt } from '../prices'
import { exchangeRate } from '../rates'
import type { Service, World } from '../service'
import { knownNetwork, type Token, tokenId, tokens, tokensOf } from '../tokens'
import { feedService } from './feed'

/**
 * In milliseconds, like `Date.now()` and the timestamps of the price history.
 */
const HOUR = 3600_000

export function tokenInfo(token: Token, origin: string) {
  // Read once, so that the time of the price and that of the day before lie exactly 24 hours
  // apart.
  const now = Date.now()
  // A token without an address gets null, because JSON would drop an undefined field.
  const { networkId, symbol, name, decimals, address = null, isStableCoin = false } = token
  // Decides whether the token can be bought and sold for cash: all but these two can.
  const hasMarket = !['USDT', 'POL'].includes(symbol)
  return {
    tokenId: tokenId(token),
    networkId,
    symbol,
    name,
    decimals,
    address,
    imageUrl: `${origin}/icons/${symbol}.svg`,
    networkIconUrl: `${origin}/icons/${networkId}.svg`,
    infoUrl: `${origin}/about/${symbol}`,
    isNative: token.isNative ?? false,
    isFeeCurrency: token.isFeeCurrency ?? false,
    ...(token.feeCurrencyAdapterAddress && {
      feeCurrencyAdapterAddress: token.feeCurrencyAdapterAddress,
      feeCurrencyAdapterDecimals: 18,
    }),
    isStableCoin,
    isSwappable: true,
    isCashInEligible: hasMarket,
    isCashOutEligible: hasMarket,
    canTransferWithComment: false,
    showZeroBalance: token.isNative || symbol === 'cUSD',
    priceUsd: String(token.priceUsd),
    priceFetchedAt: now,
    historicalPricesUsd: {
      lastDay: { price: priceAt(token, now - 24 * HOUR, now), at: now - 24 * HOUR },
    },
  }
}

function priceHistory(token: Token, start: number, end: number) {
  const now = Date.now()
  // No prices from the future: a later end is cut to now.
  const last = Math.min(end, now)
  // Whole hours that fit, counted back from the end. From 0:30 to 3:00 that is 2, which gives
  // three points, at 1:00, 2:00 and 3:00. A start after the end gives 0, and so the end's point
  // alone.
  const count = Math.max(0, Math.floor((last - start) / HOUR))
  return Array.from({ length: count + 1 }, (_, index) => {
    const priceFetchedAt = last - (count - index) * HOUR
    return { priceUsd: priceAt(token, priceFetchedAt, now), priceFetchedAt }
  })
}

async function balances(chain: Chain, owner: Address) {
  return Promise.all(
    tokensOf(chain.networkId).map(async (token) => {
      // Only the `eth_call` below uses this; a native token's balance belongs to the account
      // itself.
      const data = encodeFunctionData({ abi: erc20Abi, functionName: 'balanceOf', args: [owner] })
      const balance = token.isNative
        ? await chain.request<Hex>('eth_getBalance', [owner, 'latest'])
        : await chain.request<Hex>('eth_call', [{ to: token.address, data }, 'latest'])
      // Both answers are hex and become a decimal text in the token's smallest unit, since JSON
      // can't hold a bigint: 0xde0b6b3a7640000 turns into "1000000000000000000".
      return {
        tokenId: tokenId(token),
        tokenAddress: token.address ?? null,
        balance: BigInt(balance).toString(),
      }
    })
  )
}

/** GraphQL sends null for a selected field where the REST feed leaves it out. */
function withNulls(page: object): object {
  // The reviver sees inner values before the objects around them. The nulls stand before the
  // spread, so a field that is present wins: { title: "Rent" } keeps its title and gains a null
  // subtitle and image.
  return JSON.parse(JSON.stringify(page), (key, value) => {
    if (key === 'metadata') {
      return { title: null, subtitle: null, image: null, ...value }
    }
    // Amounts are known by having a `localAmount`, wherever they stand in the page.
    return value?.localAmount ? { tokenAddress: null, ...value } : value
  })
}

interface GraphQlBody {
  query: string
  variables: {
    address: Address
    networkId?: string
    localCurrencyCode?: string
    afterCursor?: string
    currencyCode: string
    sourceCurrencyCode?: string
  }
}

/**
 * Queries write networks with underscores: "celo_alfajores" becomes "celo-alfajores", which is
 * also the default.
 */
const networkOf = (name = 'celo_alfajores') => knownNetwork(name.replaceAll('_', '-'))

export function dataService({ chains, use }: World): Service {
  const routes: Routes = {
    'GET /data/tokensInfo': ({ origin }) =>
      Object.fromEntries(tokens.map((token) => [tokenId(token), tokenInfo(token, origin)])),

    'GET /data/tokensInfo/:tokenId/priceHistory': ({ params, query }) => {
      const token = tokens.find((token) => tokenId(token) === params.tokenId)
      if (!token) {
        throw new Refusal(404, `Unknown token ${params.tokenId}`)
      }
      // Query values are texts, and `priceHistory` calculates with numbers.
      const [start, end] = ['startTimestamp', 'endTimestamp'].map((key) => Number(query.get(key)))
      return priceHistory(token, start!, end!)
    },

    // Three operations are too few for a GraphQL library: each is known by its only root field.
    'POST /data/graphql': async ({ json, origin }) => {
      const { query, variables } = json<GraphQlBody>()
      const { address, networkId, currencyCode, sourceCurrencyCode = 'USD' } = variables
      // The word boundaries keep a longer name that merely contains this one from matching.
      if (/\buserBalances\b/.test(query)) {
        const found = await balances(chains[networkOf(networkId)], address)
        return { data: { userBalances: { balances: found } } }
      }
      if (/\bcurrencyConversion\b/.test(query)) {
        // Without a rate the conversion is null, not an error.
        const rate = exchangeRate(sourceCurrencyCode, currencyCode)
        return { data: { currencyConversion: rate ? { rate: String(rate) } : null } }
      }
      if (/\btokenTransactionsV3\b/.test(query)) {
        // The page has the form of the REST feed, so `withNulls` fills in the absent fields before
        // it goes out.
        const page = await use(feedService).read({
          feed: 'legacy',
          origin,
          address: address.toLowerCase(),
          networkIds: [networkOf(networkId)],
          currency: variables.localCurrencyCode ?? 'USD',
          after: variables.afterCursor,
        })
        return { data: { tokenTransactionsV3: withNulls(page) } }
      }
      throw new Refusal(400, 'Unknown operation')
    },
  }
  return { routes }
}
