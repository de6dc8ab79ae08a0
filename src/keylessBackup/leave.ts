import { KeylessBackupFlow } from 'src/keylessBackup/types'
import { navigate, navigateHome } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'

/** The way out for who gives up before the code is accepted. */
export function leave(flow: KeylessBackupFlow) {
  if (flow === KeylessBackupFlow.Setup) navigateHome()
  else navigate(Screens.ImportSelect)
}
