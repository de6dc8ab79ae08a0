import { getMultichainFeatures } from 'src/statsig'
import { useMultichainFeatures } from 'src/statsig/hooks'

/** The networks whose activity shows. */
export const getAllowedNetworksForTransfers = () => getMultichainFeatures().showTransfers

/** For the newer feed. */
export const useAllowedNetworksForTransfers = () => useMultichainFeatures().showTransfers

/** For the legacy feed. */
export const useAllowedNetworkIdsForTransfers = useAllowedNetworksForTransfers
