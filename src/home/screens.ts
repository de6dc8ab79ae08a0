import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const homeTab = screenGroup(screen(Screens.TabHome, () => import('src/home/TabHome')))
