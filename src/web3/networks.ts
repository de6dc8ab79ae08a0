/** A chain; the key of every per-chain table. */
export enum Network {
  Celo = 'celo',
  Ethereum = 'ethereum',
  Arbitrum = 'arbitrum',
  Optimism = 'optimism',
  PolygonPoS = 'polygon-pos',
  Base = 'base',
}

/** Those whose nodes the provider runs. */
export type NetworkOfProvider = Exclude<Network, Network.Celo>

/** A chain's main or test network. A build works with the six of its environment. */
export enum NetworkId {
  'celo-mainnet' = 'celo-mainnet',
  'celo-alfajores' = 'celo-alfajores',
  'ethereum-mainnet' = 'ethereum-mainnet',
  'ethereum-sepolia' = 'ethereum-sepolia',
  'arbitrum-one' = 'arbitrum-one',
  'arbitrum-sepolia' = 'arbitrum-sepolia',
  'op-mainnet' = 'op-mainnet',
  'op-sepolia' = 'op-sepolia',
  'polygon-pos-mainnet' = 'polygon-pos-mainnet',
  'polygon-pos-amoy' = 'polygon-pos-amoy',
  'base-mainnet' = 'base-mainnet',
  'base-sepolia' = 'base-sepolia',
}

/** The chain of every network id, whichever environment the build serves. */
export const networkIdToNetwork: Readonly<Record<NetworkId, Network>> = {
  [NetworkId['celo-mainnet']]: Network.Celo,
  [NetworkId['celo-alfajores']]: Network.Celo,
  [NetworkId['ethereum-mainnet']]: Network.Ethereum,
  [NetworkId['ethereum-sepolia']]: Network.Ethereum,
  [NetworkId['arbitrum-one']]: Network.Arbitrum,
  [NetworkId['arbitrum-sepolia']]: Network.Arbitrum,
  [NetworkId['op-mainnet']]: Network.Optimism,
  [NetworkId['op-sepolia']]: Network.Optimism,
  [NetworkId['polygon-pos-mainnet']]: Network.PolygonPoS,
  [NetworkId['polygon-pos-amoy']]: Network.PolygonPoS,
  [NetworkId['base-mainnet']]: Network.Base,
  [NetworkId['base-sepolia']]: Network.Base,
}

export function getNetworkFromNetworkId(networkId?: string | null): Network | undefined {
  return networkId && Object.hasOwn(networkIdToNetwork, networkId)
    ? networkIdToNetwork[networkId as NetworkId]
    : undefined
}

/** The two environments; a build serves one of them. */
export enum Testnets {
  /** The test networks. */
  alfajores = 'alfajores',
  mainnet = 'mainnet',
}

/** The networks that the maker's relay serves, which pays the gas. */
export const INTERNAL_RPC_SUPPORTED_NETWORKS: readonly Network[] = [Network.Arbitrum]
