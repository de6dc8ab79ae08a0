import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const pointsScreens = screenGroup(
  screen(Screens.PointsHome, () => import('src/points/PointsHome')),
  screen(Screens.PointsIntro, () => import('src/points/PointsIntro'))
)
