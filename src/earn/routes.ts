import type { Screens } from 'src/navigator/Screens'
import type { EarnPosition } from 'src/positions/types'

export interface EarnRoutes {
  [Screens.EarnPoolInfoScreen]: { pool: EarnPosition }
}
