import { walletConnectChainIdToNetworkId } from 'src/web3/networkConfig'
import { NETWORK_NAMES } from 'src/web3/networkNames'

/** What users read for CAIP-2 ids. An unknown one is left out. */
export const networkNamesOf = (chainIds: string[]) =>
  chainIds.flatMap((chainId) => {
    const networkId = walletConnectChainIdToNetworkId[chainId]
    return networkId ? NETWORK_NAMES[networkId] : []
  })
