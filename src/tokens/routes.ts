/*
 * Types the parameters of two screens: optional for the wallet tab, required for token details.
 */
import type { Screens } from 'src/navigator/Screens'
import type { AssetTabType } from 'src/tokens/types'

export interface TokensRoutes {
  [Screens.TabWallet]: { activeAssetTab?: AssetTabType } | undefined
  [Screens.TokenDetails]: { tokenId: string }
}
