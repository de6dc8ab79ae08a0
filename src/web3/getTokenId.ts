import { networkConfig } from 'src/web3/networkConfig'
import type { NetworkId } from 'src/web3/networks'

/** @param address in lower case; none for the network's native token. */
export function getTokenId(networkId: NetworkId, address?: string | null): string {
  // Celo's native token is also a contract.
  const isNative =
    !address ||
    (networkId === networkConfig.defaultNetworkId && address === networkConfig.celoTokenAddress)
  return `${networkId}:${isNative ? 'native' : address}`
}

/**
 * Whether a record's address is that of its id, and only the network's own coin is called native. By the id users and
 * the app know a token; money goes by the rest.
 */
export const hasAddressOfId = (token: {
  tokenId: string
  networkId: NetworkId
  address?: string | null
  isNative?: boolean
}) =>
  getTokenId(token.networkId, token.address?.toLowerCase()) === token.tokenId &&
  (!token.isNative || token.tokenId === getTokenId(token.networkId))
