/*
 * Ties some screens to the parameters they take, and names the possible tabs.
 */
import type { Screens } from 'src/navigator/Screens'

export type Tab = Screens.TabWallet | Screens.TabHome | Screens.TabDiscover

export interface AppRoutes {
  [Screens.ErrorScreen]: { errorMessage?: string } | undefined
  [Screens.TabNavigator]: { initialScreen?: Tab } | undefined
}
