import type { Nft } from 'src/transactions/types'
import { blockExplorerUrls } from 'src/web3/blockExplorers'
import type { NetworkId } from 'src/web3/networks'

export function explorerLink({ contractAddress, tokenId }: Nft, networkId: NetworkId) {
  if (!contractAddress || !/^(0|[1-9]\d*|0x[\da-fA-F]+)$/.test(tokenId)) return undefined
  const id = BigInt(tokenId).toString()
  const contract = `${blockExplorerUrls[networkId].baseNftUrl}${contractAddress}`
  if (networkId.startsWith('celo-')) return `${contract}/instance/${id}/metadata`
  return networkId.startsWith('ethereum-') ? `${contract}/${id}` : `${contract}?a=${id}`
}
