import { createAction } from '@reduxjs/toolkit'
import type { Screens } from 'src/navigator/Screens'

/** The screens that can follow the last step of onboarding. */
export type EndOfOnboardingScreen = Screens.TabHome | Screens.ChooseYourAdventure

/** Ends onboarding: as soon as there is a wallet, the app opens the screen for it. */
export const updateStatsigAndNavigate = createAction(
  'ONBOARDING/UPDATE_STATSIG_AND_NAVIGATE',
  (screen: EndOfOnboardingScreen) => ({ payload: { screen } })
)
