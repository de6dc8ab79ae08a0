import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const settingsScreens = screenGroup(
  screen(Screens.SettingsMenu, () => import('src/account/settings/SettingsMenu')),
  screen(Screens.Profile, () => import('src/account/settings/Profile')),
  screen(Screens.ProfileSubmenu, () => import('src/account/settings/ProfileSubmenu')),
  screen(Screens.LegalSubmenu, () => import('src/account/settings/LegalSubmenu')),
  screen(Screens.PreferencesSubmenu, () => import('src/account/settings/PreferencesSubmenu')),
  screen(Screens.SecuritySubmenu, () => import('src/account/settings/SecuritySubmenu')),
  screen(Screens.DebugImages, () => import('src/account/settings/DebugImages')),
  screen(Screens.Language, () => import('src/i18n/LanguageScreen')),
  screen(Screens.SelectLocalCurrency, () => import('src/localCurrency/SelectLocalCurrency')),
  screen(Screens.Licenses, () => import('src/account/settings/Licenses')),
  screen(Screens.SupportContact, () => import('src/account/support/SupportContact')),
  screen(Screens.LinkPhoneNumber, () => import('src/onboarding/LinkPhoneNumber'))
)

export const generalScreens = screenGroup(
  screen(Screens.StoreWipeRecoveryScreen, () => import('src/account/StoreWipeRecoveryScreen')),
  screen(Screens.AccounSetupFailureScreen, () => import('src/account/AccounSetupFailureScreen')),
  screen(Screens.GoldEducation, () => import('src/account/GoldEducation')),
  screen(Screens.Support, () => import('src/account/support/Support'))
)
