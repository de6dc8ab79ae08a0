import {
  ALCHEMY_ARBITRUM_API_KEY,
  ALCHEMY_BASE_API_KEY,
  ALCHEMY_ETHEREUM_API_KEY,
  ALCHEMY_OPTIMISM_API_KEY,
  ALCHEMY_POLYGON_POS_API_KEY,
} from 'src/config'
import { networkConfig } from 'src/web3/networkConfig'
import { Network } from 'src/web3/networks'
import {
  type Chain,
  type Client,
  createClient,
  type HttpTransport,
  http,
  type PublicClient,
} from 'viem'
import {
  estimateGas,
  getBalance,
  getBlock,
  getBlockNumber,
  getTransaction,
  getTransactionCount,
  getTransactionReceipt,
  readContract,
  simulateContract,
} from 'viem/actions'

/** In seconds. */
const LONGEST_PAUSE = 5

/**
 * A busy gateway may ask for an hour's pause. The client would keep it, and whoever asks the same thing
 * meanwhile would wait along: nobody could pay. Without that wish it soon tries again, or gives up.
 */
async function fetchWithoutLongPause(...request: Parameters<typeof fetch>) {
  const response = await fetch(...request)
  const pause = response.headers.get('Retry-After')
  if (!pause || Number(pause) <= LONGEST_PAUSE) return response
  const headers = new Headers(response.headers)
  headers.delete('Retry-After')
  return Object.defineProperty(response, 'headers', { value: headers })
}

const limits = {
  fetchFn: fetchWithoutLongPause,
  /** In bytes: room for a receipt of hundreds of events. A longer number would keep the app busy for seconds. */
  maxResponseBodySize: 500_000,
}

const providerTransport = (network: Network, key: string | undefined) =>
  http(networkConfig.alchemyRpcUrl[network], {
    ...limits,
    fetchOptions: { headers: { Authorization: `Bearer ${key}` } },
  })

export const rpcTransports: Record<Network, HttpTransport> = {
  // The chain definition names Celo's node.
  [Network.Celo]: http(undefined, limits),
  [Network.Ethereum]: providerTransport(Network.Ethereum, ALCHEMY_ETHEREUM_API_KEY),
  [Network.Arbitrum]: providerTransport(Network.Arbitrum, ALCHEMY_ARBITRUM_API_KEY),
  [Network.Optimism]: providerTransport(Network.Optimism, ALCHEMY_OPTIMISM_API_KEY),
  [Network.PolygonPoS]: providerTransport(Network.PolygonPoS, ALCHEMY_POLYGON_POS_API_KEY),
  [Network.Base]: providerTransport(Network.Base, ALCHEMY_BASE_API_KEY),
}

/** Transports to the relay. */
export const appRpcTransports: Partial<Record<Network, HttpTransport>> = {
  [Network.Arbitrum]: http(networkConfig.internalRpcUrl[Network.Arbitrum], limits),
}

/** What the app asks of a chain. The library's ready-made client would bring sixty more. */
const actions = {
  estimateGas,
  getBalance,
  getBlock,
  getBlockNumber,
  getTransaction,
  getTransactionCount,
  getTransactionReceipt,
  readContract,
  simulateContract,
}

export type ReadClient = Client & Pick<PublicClient, keyof typeof actions>

function readClient(network: Network, transport: HttpTransport): ReadClient {
  const client = createClient({ chain: networkConfig.evmChain[network], transport })
  const methods = Object.entries(actions).map(([name, action]) => [
    name,
    (parameters: never) => (action as typeof getBalance)(client, parameters),
  ])
  return Object.assign(client, Object.fromEntries(methods))
}

/** For reading each chain. */
export const publicClient: Record<Network, ReadClient> = {
  [Network.Celo]: readClient(Network.Celo, rpcTransports[Network.Celo]),
  [Network.Ethereum]: readClient(Network.Ethereum, rpcTransports[Network.Ethereum]),
  [Network.Arbitrum]: readClient(Network.Arbitrum, rpcTransports[Network.Arbitrum]),
  [Network.Optimism]: readClient(Network.Optimism, rpcTransports[Network.Optimism]),
  [Network.PolygonPoS]: readClient(Network.PolygonPoS, rpcTransports[Network.PolygonPoS]),
  [Network.Base]: readClient(Network.Base, rpcTransports[Network.Base]),
}

/** The same through the relay: there a sender needs no gas of their own. */
export const appPublicClient: Partial<Record<Network, ReadClient>> = {
  [Network.Arbitrum]: readClient(Network.Arbitrum, appRpcTransports[Network.Arbitrum]!),
}

/** @param chain one of the objects of `networkConfig.evmChain`. */
export function getTransport({ chain, useApp }: { chain: Chain; useApp?: boolean }): HttpTransport {
  const network = Object.values(Network).find((name) => networkConfig.evmChain[name] === chain)
  if (!network) {
    throw new Error(`No network defined for chain ${chain.name}, cannot create wallet`)
  }
  if (!useApp) {
    return rpcTransports[network]
  }
  const transport = appRpcTransports[network]
  if (!transport) {
    throw new Error(`No app transport defined for network ${network}, cannot create wallet`)
  }
  return transport
}
