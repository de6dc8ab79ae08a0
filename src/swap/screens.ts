import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const swapScreens = screenGroup(
  screen(Screens.SwapScreenWithBack, () => import('src/swap/SwapScreen'))
)
