import type { Screens } from 'src/navigator/Screens'

export interface ImportRoutes {
  [Screens.ImportWallet]:
    | {
        /** Empties the field when the screen comes up. */
        clean?: boolean
        /** Asks whether the user means the wallet, in which nothing was found; restoring then takes it. */
        showZeroBalanceModal?: boolean
        /** Not every place could be read, so nobody is told that the wallet holds nothing. */
        isBalanceUnknown?: boolean
      }
    | undefined
}
