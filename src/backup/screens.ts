import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const backupScreens = screenGroup(
  screen(Screens.BackupPhrase, () => import('src/backup/BackupPhrase')),
  screen(Screens.BackupQuiz, () => import('src/backup/BackupQuiz')),
  screen(Screens.BackupComplete, () => import('src/backup/BackupComplete')),
  screen(Screens.BackupIntroduction, () => import('src/backup/BackupIntroduction')),
  screen(Screens.AccountKeyEducation, () => import('src/account/AccountKeyEducation'))
)
