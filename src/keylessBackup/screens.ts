/*
 * Registers the screens of the keyless backup with the navigator, each through a function that
 * imports its module only when called, so that their code need not load with this list.
 */
import { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

/**
 * SignInWithEmail alone is given a road here, that of a set-up from onboarding.
 */
export const keylessBackupScreens = screenGroup(
  screen(Screens.WalletSecurityPrimer, () => import('src/keylessBackup/WalletSecurityPrimer')),
  screen(Screens.KeylessBackupIntro, () => import('src/keylessBackup/KeylessBackupIntro')),
  screen(Screens.SignInWithEmail, () => import('src/keylessBackup/SignInWithEmail'), {
    keylessBackupFlow: KeylessBackupFlow.Setup,
    origin: KeylessBackupOrigin.Onboarding,
  }),
  screen(
    Screens.KeylessBackupPhoneInput,
    () => import('src/keylessBackup/KeylessBackupPhoneInput')
  ),
  screen(
    Screens.KeylessBackupPhoneCodeInput,
    () => import('src/keylessBackup/KeylessBackupPhoneCodeInput')
  ),
  screen(Screens.KeylessBackupProgress, () => import('src/keylessBackup/KeylessBackupProgress'))
)
