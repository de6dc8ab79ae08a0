import type { Screens } from 'src/navigator/Screens'

export interface AccountRoutes {
  [Screens.AccountKeyEducation]: { nextScreen?: Screens; origin?: 'cabOnboarding' } | undefined
  [Screens.OnboardingRecoveryPhrase]: { origin?: 'cabOnboarding' } | undefined
  [Screens.SecuritySubmenu]: { promptConfirmRemovalModal?: boolean } | undefined
  [Screens.SupportContact]: { prefilledText?: string } | undefined
}
