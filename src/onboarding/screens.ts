/*
 * Registers onboarding screens in two groups, each screen with a function that imports its module
 * on request.
 */
import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

/**
 * The steps also lead to SignInWithEmail, LinkPhoneNumber and VerificationStartScreen, which are
 * in neither group here. Each module is imported by a path of its own, so moving a file means
 * changing it here.
 */
export const nuxScreens = screenGroup(
  screen(Screens.Welcome, () => import('src/onboarding/Welcome')),
  screen(Screens.ProtectWallet, () => import('src/onboarding/ProtectWallet')),
  screen(Screens.OnboardingRecoveryPhrase, () => import('src/onboarding/OnboardingRecoveryPhrase')),
  screen(Screens.PincodeSet, () => import('src/pincode/PincodeSet')),
  screen(Screens.ImportSelect, () => import('src/onboarding/ImportSelect')),
  screen(Screens.ImportWallet, () => import('src/import/ImportWallet')),
  screen(Screens.EnableBiometry, () => import('src/onboarding/EnableBiometry')),
  screen(Screens.ChooseYourAdventure, () => import('src/onboarding/ChooseYourAdventure')),
  screen(Screens.OnboardingSuccessScreen, () => import('src/onboarding/OnboardingSuccessScreen'))
)

export const onboardingModals = screenGroup(
  screen(Screens.RegulatoryTerms, () => import('src/onboarding/RegulatoryTerms'))
)
