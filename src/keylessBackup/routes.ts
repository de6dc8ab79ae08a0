/*
 * Types the parameters of the keyless backup screens; from the sign-in on, each carries the Road,
 * and the code input also needs the number.
 */
import type { KeylessBackupFlow, Road } from 'src/keylessBackup/types'
import type { Screens } from 'src/navigator/Screens'

export interface KeylessBackupRoutes {
  [Screens.KeylessBackupIntro]: { keylessBackupFlow: KeylessBackupFlow }
  [Screens.SignInWithEmail]: Road
  [Screens.KeylessBackupPhoneInput]: Road & { selectedCountryCodeAlpha2?: string }
  [Screens.KeylessBackupPhoneCodeInput]: Road & { e164Number: string }
  [Screens.KeylessBackupProgress]: Road
}
