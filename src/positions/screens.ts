import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup, tabOrSheet } from 'src/navigator/screenLoader'

export const rewardsScreens = screenGroup(
  screen(Screens.DappShortcutsRewards, () => import('src/positions/rewards/DappShortcutsRewards'))
)

export const rewardsSheets = screenGroup(
  tabOrSheet(
    Screens.DappShortcutTransactionRequest,
    () => import('src/positions/rewards/DappShortcutTransactionRequest')
  )
)
