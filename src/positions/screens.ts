import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const rewardsScreens = screenGroup(
  screen(Screens.DappShortcutsRewards, () => import('src/positions/rewards/DappShortcutsRewards'))
)

export const rewardsSheets = screenGroup(
  screen(
    Screens.DappShortcutTransactionRequest,
    () => import('src/positions/rewards/DappShortcutTransactionRequest')
  )
)
