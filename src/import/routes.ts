import type { Screens } from 'src/navigator/Screens'

export interface ImportRoutes {
  [Screens.ImportWallet]:
    | {
        /** Empties the field when the screen comes up. */
        clean?: boolean
        /** Asks whether the user means the wallet, which holds nothing; restoring then takes it. */
        showZeroBalanceModal?: boolean
      }
    | undefined
}
