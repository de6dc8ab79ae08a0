import type { Screens } from 'src/navigator/Screens'

export interface PositionsRoutes {
  [Screens.DappShortcutTransactionRequest]: { rewardId: string }
}
