/*
 * Ties onboarding events to the properties that are tracked with them; it holds types only.
 */
import type { AdventureCardName } from 'src/account/types'
import type { OnboardingEvents } from 'src/analytics/Events'
import type { Failure, ScrollDirection } from 'src/analytics/types'

type Scroll = { currentStep: number; direction: ScrollDirection }

/**
 * An event that is tracked without properties, such as terms_and_conditions_accepted, has no entry
 * here.
 */
export interface OnboardingEventProperties {
  [OnboardingEvents.pin_invalid]: Failure
  [OnboardingEvents.initialize_account_complete]: { inviterAddress: string | null }
  [OnboardingEvents.initialize_account_error]: Failure
  [OnboardingEvents.cya_button_press]: {
    position: number
    cardName: AdventureCardName
    cardOrder: AdventureCardName[]
  }
  [OnboardingEvents.cya_later]: { cardOrder: AdventureCardName[] }
  [OnboardingEvents.backup_education_scroll]: Scroll
  [OnboardingEvents.celo_education_scroll]: Scroll
}
