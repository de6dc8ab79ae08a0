/*
 * Ties the import's analytics events to the properties that must be sent with them, for the
 * compiler to check.
 */
import type { OnboardingEvents } from 'src/analytics/Events'
import type { Failure } from 'src/analytics/types'

export interface ImportEventProperties {
  /**
   * The change is negative when words are removed; the screen sends no event for a change of 0.
   */
  [OnboardingEvents.wallet_import_phrase_updated]: { wordCount: number; wordCountChange: number }
  [OnboardingEvents.wallet_import_submit]: {
    useEmptyWallet: boolean
    recoveryPhraseWordCount: number
  }
  [OnboardingEvents.wallet_import_zero_balance]: { account: string }
  [OnboardingEvents.wallet_import_error]: Failure
  [OnboardingEvents.wallet_import_phrase_invalid]: { wordCount: number; invalidWordCount?: number }
  [OnboardingEvents.wallet_import_phrase_correction_success]: { attemptNumber: number }
  [OnboardingEvents.wallet_import_phrase_correction_failed]: { timeout: boolean; error?: string }
}
