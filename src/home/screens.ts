/*
 * Declares the two home tabs and the other home screens as separate groups, with each component
 * behind a dynamic import that runs when its loader is called.
 */
import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup, tabOrSheet } from 'src/navigator/screenLoader'

export const homeTab = screenGroup(tabOrSheet(Screens.TabHome, () => import('src/home/TabHome')))

export const discoverTab = screenGroup(
  tabOrSheet(Screens.TabDiscover, () => import('src/home/TabDiscover'))
)

export const homeScreens = screenGroup(
  screen(Screens.NotificationCenter, () => import('src/home/notifications/Notifications')),
  screen(Screens.MultichainBeta, () => import('src/home/MultichainBeta'))
)
