import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const dappScreens = screenGroup(
  screen(Screens.DappsScreen, () => import('src/dapps/DappsScreen')),
  screen(Screens.BidaliScreen, () => import('src/dapps/giftCards/BidaliScreen'))
)
