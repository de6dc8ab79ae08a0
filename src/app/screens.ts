/*
 * Registers the error, upgrade and sanctioned-country screens as one group, pairing each name with
 * a function that imports its module.
 */
import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const commonScreens = screenGroup(
  screen(Screens.ErrorScreen, () => import('src/app/ErrorScreen')),
  screen(Screens.UpgradeScreen, () => import('src/app/UpgradeScreen')),
  screen(
    Screens.SanctionedCountryErrorScreen,
    () => import('src/networkInfo/SanctionedCountryErrorScreen')
  )
)
