import type { Nft } from 'src/transactions/types'
import { blockExplorerUrls } from 'src/web3/networkConfig'
import type { NetworkId } from 'src/web3/networks'

export const explorerTexts = {
  'celo-mainnet': 'nftInfoCarousel.viewOnCeloExplorer',
  'celo-alfajores': 'nftInfoCarousel.viewOnCeloExplorer',
  'ethereum-mainnet': 'viewOnEthereumBlockExplorer',
  'ethereum-sepolia': 'viewOnEthereumBlockExplorer',
  'arbitrum-one': 'viewOnArbiscan',
  'arbitrum-sepolia': 'viewOnArbiscan',
  'op-mainnet': 'viewOnOPMainnetExplorer',
  'op-sepolia': 'viewOnOPSepoliaExplorer',
  'polygon-pos-mainnet': 'viewOnPolygonPoSScan',
  'polygon-pos-amoy': 'viewOnPolygonPoSScan',
  'base-mainnet': 'viewOnBaseScan',
  'base-sepolia': 'viewOnBaseScan',
} as const satisfies Record<`${NetworkId}`, string>

export function explorerLink({ contractAddress, tokenId }: Nft, networkId: NetworkId) {
  if (!contractAddress || !/^(0|[1-9]\d*|0x[\da-fA-F]+)$/.test(tokenId)) return undefined
  const id = BigInt(tokenId).toString()
  const contract = `${blockExplorerUrls[networkId].baseNftUrl}${contractAddress}`
  if (networkId.startsWith('celo-')) return `${contract}/instance/${id}/metadata`
  return networkId.startsWith('ethereum-') ? `${contract}/${id}` : `${contract}?a=${id}`
}
