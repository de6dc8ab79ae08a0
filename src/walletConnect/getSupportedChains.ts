import { getSupportedNetworkIdsForWalletConnect } from 'src/tokens/supportedNetworks'
import { networkIdToWalletConnectChainId } from 'src/web3/networkConfig'

/** As CAIP-2 ids. */
export const getSupportedChains = (): string[] =>
  getSupportedNetworkIdsForWalletConnect().map((id) => networkIdToWalletConnectChainId[id])
