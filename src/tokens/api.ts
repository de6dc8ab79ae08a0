import { checked } from 'src/api/checked'
import { graphql } from 'src/api/graphql'
import { request } from 'src/api/request'
import * as s from 'src/api/schemas'
import { getSupportedNetworkIdsForTokenBalances } from 'src/tokens/supportedNetworks'
import { Logger } from 'src/utils/Logger'
import { gql } from 'src/utils/text'
import { hasAddressOfId } from 'src/web3/getTokenId'
import { networkConfig } from 'src/web3/networkConfig'
import type { NetworkId } from 'src/web3/networks'
import * as v from 'valibot'

const TAG = 'tokens/api'

const flag = s.maybe(v.boolean())
/** "NaN" is the service's word for a price that it doesn't know. */
const price = s.maybe(
  v.union([
    s.amount,
    v.pipe(
      v.literal('NaN'),
      v.transform(() => undefined)
    ),
  ])
)

/** A token can do without its links and yesterday's price; anything else that is wrong spoils it. */
const listedToken = v.pipe(
  v.object({
    tokenId: s.tokenId,
    networkId: s.networkId,
    address: s.maybe(s.address),
    symbol: s.maybe(s.name),
    name: s.maybe(s.name),
    decimals: s.maybe(s.decimals),
    imageUrl: s.ifValid(s.webAddress),
    networkIconUrl: s.ifValid(s.webAddress),
    infoUrl: s.ifValid(s.webAddress),
    bridge: s.maybe(s.name),
    priceUsd: price,
    priceFetchedAt: s.maybe(s.time),
    historicalPricesUsd: s.ifValid(
      v.object({ lastDay: s.maybe(v.object({ price: s.amount, at: s.time })) })
    ),
    isNative: flag,
    isFeeCurrency: flag,
    feeCurrencyAdapterAddress: s.maybe(s.address),
    feeCurrencyAdapterDecimals: s.maybe(s.decimals),
    canTransferWithComment: flag,
    isStableCoin: flag,
    isSwappable: flag,
    minimumAppVersionToSwap: s.maybe(s.shortText),
    isCashInEligible: flag,
    isCashOutEligible: flag,
    showZeroBalance: flag,
  }),
  v.check((token) => hasAddressOfId(token))
)

/** What the service says of a token. Only the id and the network are always there. */
export type ListedToken = v.InferOutput<typeof listedToken>

/**
 * All tokens that the service knows, on all networks, with their prices. Null stands for a token that
 * is still listed, but with a record that can't be read.
 */
export async function getTokensInfo(): Promise<Record<string, ListedToken | null>> {
  const entries = await request(networkConfig.getTokensInfoUrl, {
    // There are always tokens: a list without any would empty the wallet.
    reply: v.pipe(s.anyRecord, v.minEntries(1)),
    failure: ({ status, statusText }) => {
      Logger.error(TAG, `Failure response fetching token info: ${status}`)
      return `Failure response fetching token info. ${status}  ${statusText}`
    },
  })
  const good = checked(s.listOf(listedToken, 'token'), Object.values(entries), 'token list')
  return Object.fromEntries([
    ...Object.keys(entries).map((tokenId) => [tokenId, null]),
    ...good.map((token) => [token.tokenId, token]),
  ])
}

const userBalancesQuery = gql`
  query FetchUserBalances($address: Address!, $networkId: NetworkId) {
    userBalances(address: $address, networkId: $networkId) {
      balances {
        tokenId
        tokenAddress
        balance
      }
    }
  }
`

const rawBalance = v.object({ tokenId: s.tokenId, balance: s.units })

/** What an address has of a token, in the token's smallest unit. */
type RawBalance = v.InferOutput<typeof rawBalance>

async function fetchBalancesOnNetwork(address: string, networkId: NetworkId) {
  const { userBalances } = await graphql(userBalancesQuery, {
    variables: { address, networkId: networkId.replaceAll('-', '_') },
    reply: v.object({ userBalances: v.object({ balances: v.array(v.unknown()) }) }),
    failure: ({ status, statusText }) =>
      `Failed to fetch token balances for ${networkId}: ${status} ${statusText}`,
  })
  const sent = userBalances.balances
  const balances = checked(s.listOf(rawBalance, 'balance'), sent, `balances on ${networkId}`)
  return { networkId, balances, hasGaps: balances.length < sent.length }
}

const fetchBalances = (address: string) =>
  getSupportedNetworkIdsForTokenBalances().map((id) => fetchBalancesOnNetwork(address, id))

/**
 * The app itself asks by token (below), but others build on this.
 * @param address in lower case
 */
export const fetchTokenBalancesForAddress = async (address: string): Promise<RawBalance[]> =>
  (await Promise.all(fetchBalances(address))).flatMap(({ balances }) => balances)

/** One network with tokens is enough to know. That there are none, all must have said; otherwise it throws. */
export async function holdsTokens(address: string): Promise<boolean> {
  const networks = fetchBalances(address).map(async (answer) => {
    const { balances, hasGaps, networkId } = await answer
    if (balances.some(({ balance }) => balance !== '0')) return true
    if (hasGaps) throw new Error(`Could not read all balances on ${networkId}`)
    return false
  })
  const answers = await Promise.allSettled(networks)
  if (answers.some((answer) => answer.status === 'fulfilled' && answer.value)) return true
  await Promise.all(networks)
  return false
}

/**
 * A token without an entry isn't held, except on the `networksWithGaps`: there an entry was dropped,
 * and it may have been this token's.
 */
export async function fetchTokenBalancesForAddressByTokenId(address: string) {
  const networks = await Promise.all(fetchBalances(address))
  const byTokenId: Record<string, RawBalance | undefined> = Object.fromEntries(
    networks.flatMap(({ balances }) => balances.map((balance) => [balance.tokenId, balance]))
  )
  const networksWithGaps = networks.filter(({ hasGaps }) => hasGaps).map((one) => one.networkId)
  return { byTokenId, networksWithGaps }
}

export type FoundBalances = Awaited<ReturnType<typeof fetchTokenBalancesForAddressByTokenId>>
