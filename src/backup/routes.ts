import type { Screens } from 'src/navigator/Screens'

export interface BackupRoutes {
  [Screens.BackupComplete]: { isAccountRemoval?: boolean } | undefined
  [Screens.BackupPhrase]: { isAccountRemoval?: boolean } | undefined
  [Screens.BackupQuiz]: { isAccountRemoval?: boolean } | undefined
}
