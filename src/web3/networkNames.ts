import type { NetworkId } from 'src/web3/networks'

/** What users read. */
export const NETWORK_NAMES: Record<NetworkId, string> = {
  'celo-mainnet': 'Celo',
  'celo-alfajores': 'Celo Alfajores',
  'ethereum-mainnet': 'Ethereum',
  'ethereum-sepolia': 'Ethereum Sepolia',
  'arbitrum-one': 'Arbitrum One',
  'arbitrum-sepolia': 'Arbitrum Sepolia',
  'op-mainnet': 'Optimism',
  'op-sepolia': 'Optimism Sepolia',
  'polygon-pos-mainnet': 'Polygon',
  'polygon-pos-amoy': 'Polygon Amoy',
  'base-mainnet': 'Base',
  'base-sepolia': 'Base Sepolia',
}
