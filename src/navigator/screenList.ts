import { headerWithBackButton, noHeader } from 'src/navigator/headers/presets'
import { Screens } from 'src/navigator/Screens'
import { loadScreen, screen, screenGroup } from 'src/navigator/screenLoader'

/**
 * Every screen of the app, one line each: its name, where its code is, and its header. Without a
 * header here the component's own `navigationOptions` hold.
 *
 *   screen(Screens.Support, () => import('src/account/Support'), noHeader),
 */

export const commonScreens = screenGroup(
  screen(Screens.ErrorScreen, () => import('src/app/ErrorScreen'), noHeader),
  screen(Screens.UpgradeScreen, () => import('src/app/UpgradeScreen')),
  screen(Screens.DebugImages, () => import('src/account/DebugImages'), headerWithBackButton),
  screen(
    Screens.SanctionedCountryErrorScreen,
    () => import('src/networkInfo/SanctionedCountryErrorScreen')
  )
)

export const sendScreens = screenGroup()

/** Onboarding. */
export const nuxScreens = screenGroup(
  screen(Screens.Welcome, () => import('src/onboarding/Welcome')),
  screen(Screens.ProtectWallet, () => import('src/onboarding/ProtectWallet')),
  screen(Screens.OnboardingRecoveryPhrase, () => import('src/onboarding/OnboardingRecoveryPhrase')),
  screen(Screens.PincodeSet, () => import('src/pincode/PincodeSet')),
  screen(Screens.ImportSelect, () => import('src/onboarding/ImportSelect')),
  screen(Screens.ImportWallet, () => import('src/import/ImportWallet')),
  screen(Screens.EnableBiometry, () => import('src/onboarding/EnableBiometry')),
  screen(Screens.OnboardingSuccessScreen, () => import('src/onboarding/OnboardingSuccessScreen'))
)

export const verificationScreens = screenGroup()

export const backupScreens = screenGroup(
  screen(Screens.BackupPhrase, () => import('src/backup/BackupPhrase')),
  screen(Screens.BackupQuiz, () => import('src/backup/BackupQuiz')),
  screen(Screens.BackupComplete, () => import('src/backup/BackupComplete'), noHeader),
  screen(Screens.StoreWipeRecoveryScreen, () => import('src/account/StoreWipeRecoveryScreen')),
  screen(Screens.AccounSetupFailureScreen, () => import('src/account/AccounSetupFailureScreen')),
  screen(
    Screens.BackupIntroduction,
    () => import('src/backup/BackupIntroduction'),
    headerWithBackButton
  ),
  screen(Screens.AccountKeyEducation, () => import('src/account/AccountKeyEducation'))
)

export const consumerIncentivesScreens = screenGroup()

export const settingsScreens = screenGroup(
  screen(Screens.Profile, () => import('src/account/Profile')),
  screen(Screens.ProfileSubmenu, () => import('src/account/ProfileSubmenu'), noHeader),
  screen(Screens.LegalSubmenu, () => import('src/account/LegalSubmenu'), noHeader),
  screen(Screens.PreferencesSubmenu, () => import('src/account/PreferencesSubmenu'), noHeader),
  screen(Screens.SecuritySubmenu, () => import('src/account/SecuritySubmenu'), noHeader),
  screen(Screens.Language, () => import('src/i18n/LanguageScreen')),
  screen(
    Screens.SelectLocalCurrency,
    () => import('src/localCurrency/SelectLocalCurrency'),
    headerWithBackButton
  ),
  screen(Screens.Licenses, () => import('src/account/Licenses')),
  screen(Screens.SupportContact, () => import('src/account/SupportContact'), headerWithBackButton),
  screen(Screens.LinkPhoneNumber, () => import('src/onboarding/LinkPhoneNumber'))
)

export const generalScreens = screenGroup(
  screen(Screens.ChooseYourAdventure, () => import('src/onboarding/ChooseYourAdventure')),
  screen(Screens.GoldEducation, () => import('src/account/GoldEducation')),
  screen(Screens.SettingsMenu, () => import('src/account/SettingsMenu')),
  screen(Screens.Support, () => import('src/account/Support'), noHeader)
)

export const swapScreens = screenGroup()

export const earnScreens = screenGroup()

export const nftScreens = screenGroup()

export const assetScreens = screenGroup(
  screen(Screens.TokenDetails, () => import('src/tokens/TokenDetailsScreen')),
  screen(Screens.TokenImport, () => import('src/tokens/TokenImportScreen'))
)

export const pointsScreens = screenGroup()

/** The bottom tabs, from left to right. */
export const tabScreens = screenGroup(
  screen(Screens.TabWallet, () => import('src/tokens/TabWallet'))
)

/** Screens that open over the tabs and everything else. */
export const modalAnimatedScreens = screenGroup(
  screen(Screens.PincodeEnter, () => import('src/pincode/PincodeEnter')),
  screen(Screens.RegulatoryTerms, () => import('src/onboarding/RegulatoryTerms')),
  screen(Screens.LanguageModal, () => import('src/i18n/LanguageScreen'))
)

/** Sheets that open over whatever shows. */
export const nativeBottomSheets = screenGroup()

/** The tabs come with the one that shows first, instead of asking for its code once they are drawn. */
async function loadTabs() {
  const [tabs] = await Promise.all([
    import('src/navigator/TabNavigator'),
    loadScreen(Screens.TabWallet).catch(() => {}), // the tab tries again and tells of it
  ])
  return tabs
}

/** The screens of the main stack. */
export const mainScreens = [
  screenGroup(screen(Screens.TabNavigator, loadTabs, noHeader)),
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
