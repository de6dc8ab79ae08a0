import type { OnboardingEvents } from 'src/analytics/Events'
import type { BackQuizProgress, Failure } from 'src/analytics/types'

export interface BackupEventProperties {
  [OnboardingEvents.backup_quiz_progress]: { action: BackQuizProgress }
  [OnboardingEvents.backup_error]: Failure & { context?: string }
}
