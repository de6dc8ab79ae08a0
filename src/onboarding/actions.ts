import type { Screens } from 'src/navigator/Screens'

export enum Actions {
  UPDATE_STATSIG_AND_NAVIGATE = 'ONBOARDING/UPDATE_STATSIG_AND_NAVIGATE',
}

/** The screens that can follow the last step of onboarding. */
export type EndOfOnboardingScreen = Screens.TabHome | Screens.ChooseYourAdventure

/** Ends onboarding: as soon as there is a wallet, the app opens the screen for it. */
export const updateStatsigAndNavigate = (screen: EndOfOnboardingScreen) => ({
  type: Actions.UPDATE_STATSIG_AND_NAVIGATE as const,
  screen,
})
