import type { Screens } from 'src/navigator/Screens'

export interface ImportRoutes {
  [Screens.ImportWallet]: { clean?: boolean; showZeroBalanceModal?: boolean } | undefined
}
