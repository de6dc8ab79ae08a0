import { noHeader } from 'src/navigator/headers/presets'
import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

/**
 * Every screen of the app, one line each: its name, where its code is, and its header. Without a
 * header here the component's own `navigationOptions` hold.
 *
 *   screen(Screens.Support, () => import('src/account/Support'), noHeader),
 */

export const commonScreens = screenGroup(
  screen(Screens.ErrorScreen, () => import('src/app/ErrorScreen'), noHeader),
  screen(Screens.UpgradeScreen, () => import('src/app/UpgradeScreen')),
  screen(
    Screens.SanctionedCountryErrorScreen,
    () => import('src/networkInfo/SanctionedCountryErrorScreen')
  )
)

export const sendScreens = screenGroup()

/** Onboarding. */
export const nuxScreens = screenGroup()

export const verificationScreens = screenGroup()

export const backupScreens = screenGroup()

export const consumerIncentivesScreens = screenGroup()

export const settingsScreens = screenGroup()

export const generalScreens = screenGroup()

export const swapScreens = screenGroup()

export const earnScreens = screenGroup()

export const nftScreens = screenGroup()

export const assetScreens = screenGroup()

export const pointsScreens = screenGroup()

/** The bottom tabs, from left to right. */
export const tabScreens = screenGroup()

/** Screens that open over the tabs and everything else. */
export const modalAnimatedScreens = screenGroup()

/** Sheets that open over whatever shows. */
export const nativeBottomSheets = screenGroup()

/** The screens of the main stack. */
export const mainScreens = [
  screenGroup(screen(Screens.TabNavigator, () => import('src/navigator/TabNavigator'), noHeader)),
  commonScreens,
  sendScreens,
  nuxScreens,
  verificationScreens,
  backupScreens,
  consumerIncentivesScreens,
  settingsScreens,
  generalScreens,
  swapScreens,
  earnScreens,
  nftScreens,
  assetScreens,
  pointsScreens,
]
