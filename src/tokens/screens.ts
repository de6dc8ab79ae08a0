/*
 * Registers the token screens in two groups, each screen with a dynamic import, so that listing
 * them here doesn't load their modules.
 */
import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup, tabOrSheet } from 'src/navigator/screenLoader'

export const assetScreens = screenGroup(
  screen(Screens.TokenDetails, () => import('src/tokens/details/TokenDetailsScreen')),
  screen(Screens.TokenImport, () => import('src/tokens/import/TokenImportScreen'))
)

export const walletTab = screenGroup(
  tabOrSheet(Screens.TabWallet, () => import('src/tokens/wallet/TabWallet'))
)
