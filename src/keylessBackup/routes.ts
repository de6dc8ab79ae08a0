import type { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import type { Screens } from 'src/navigator/Screens'

export interface KeylessBackupRoutes {
  [Screens.SignInWithEmail]: { keylessBackupFlow: KeylessBackupFlow; origin: KeylessBackupOrigin }
}
