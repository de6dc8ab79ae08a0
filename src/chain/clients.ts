import {
  ALCHEMY_ARBITRUM_API_KEY,
  ALCHEMY_BASE_API_KEY,
  ALCHEMY_ETHEREUM_API_KEY,
  ALCHEMY_OPTIMISM_API_KEY,
  ALCHEMY_POLYGON_POS_API_KEY,
} from 'src/config'
import { networkConfig } from 'src/web3/networkConfig'
import { INTERNAL_RPC_SUPPORTED_NETWORKS, Network, type NetworkOfProvider } from 'src/web3/networks'
import {
  type Chain,
  type Client,
  createClient,
  type HttpTransport,
  type HttpTransportConfig,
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

const patience = { fetchFn: fetchWithoutLongPause }
const limits = {
  ...patience,
  /** In bytes: room for a receipt of hundreds of events. A longer number would keep the app busy for seconds. */
  maxResponseBodySize: 500_000,
}

const providerKeys: Record<NetworkOfProvider, string | undefined> = {
  [Network.Ethereum]: ALCHEMY_ETHEREUM_API_KEY,
  [Network.Arbitrum]: ALCHEMY_ARBITRUM_API_KEY,
  [Network.Optimism]: ALCHEMY_OPTIMISM_API_KEY,
  [Network.PolygonPoS]: ALCHEMY_POLYGON_POS_API_KEY,
  [Network.Base]: ALCHEMY_BASE_API_KEY,
}

const forEach = <Value>(networks: readonly Network[], make: (network: Network) => Value) =>
  Object.fromEntries(networks.map((network) => [network, make(network)])) as Record<Network, Value>

const everyNetwork = Object.values(Network)

const nodeTransport = (network: Network, options: HttpTransportConfig) =>
  network === Network.Celo
    ? http(undefined, options) // the node of the chain's definition
    : http(networkConfig.alchemyRpcUrl[network], {
        ...options,
        fetchOptions: { headers: { Authorization: `Bearer ${providerKeys[network]}` } },
      })

export const rpcTransports = forEach(everyNetwork, (network) => nodeTransport(network, limits))

/** Transports to the relay. */
export const appRpcTransports: Partial<Record<Network, HttpTransport>> = forEach(
  INTERNAL_RPC_SUPPORTED_NETWORKS,
  (network) => http(networkConfig.internalRpcUrl[network], limits)
)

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

/** For reading each chain. A block with its transactions has megabytes. */
export const publicClient = forEach(everyNetwork, (network) => {
  const { getBlock } = readClient(network, nodeTransport(network, patience))
  return Object.assign(readClient(network, rpcTransports[network]), { getBlock })
})

/** The same through the relay: there a sender needs no gas of their own. */
export const appPublicClient: Partial<Record<Network, ReadClient>> = forEach(
  INTERNAL_RPC_SUPPORTED_NETWORKS,
  (network) => readClient(network, appRpcTransports[network]!)
)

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
