import type { Screens } from 'src/navigator/Screens'
import type { NetworkId } from 'src/web3/networks'

export interface SwapRoutes {
  [Screens.SwapScreenWithBack]:
    | { fromTokenId?: string; toTokenId?: string; toTokenNetworkId?: NetworkId }
    | undefined
}
