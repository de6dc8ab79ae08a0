import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const earnScreens = screenGroup(
  screen(Screens.EarnInfoScreen, () => import('src/earn/EarnInfoScreen')),
  screen(Screens.EarnHome, () => import('src/earn/home/EarnHome')),
  screen(Screens.EarnPoolInfoScreen, () => import('src/earn/poolInfo/EarnPoolInfoScreen')),
  screen(Screens.EarnEnterAmount, () => import('src/earn/amount/EarnEnterAmount')),
  screen(Screens.EarnConfirmationScreen, () => import('src/earn/EarnConfirmationScreen'))
)
