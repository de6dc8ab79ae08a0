import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup, tabOrSheet } from 'src/navigator/screenLoader'

export const walletConnectScreens = screenGroup(
  screen(Screens.WalletConnectSessions, () => import('src/walletConnect/Sessions'))
)

export const walletConnectSheets = screenGroup(
  tabOrSheet(
    Screens.WalletConnectRequest,
    () => import('src/walletConnect/sheet/WalletConnectRequest')
  )
)
