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
