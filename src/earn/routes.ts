import type { EarnConfirmationMode, EarnEnterMode, EarnTabType } from 'src/earn/types'
import type { Screens } from 'src/navigator/Screens'
import type { EarnPosition } from 'src/positions/types'

export interface EarnRoutes {
  [Screens.EarnHome]: { activeEarnTab?: EarnTabType } | undefined
  [Screens.EarnPoolInfoScreen]: { pool: EarnPosition }
  [Screens.EarnEnterAmount]: {
    pool: EarnPosition
    mode?: EarnEnterMode
    /** Of the deposit that was reviewed last, in the token that was chosen. The screen itself notes it. */
    inputAmount?: string
  }
  [Screens.EarnConfirmationScreen]: {
    pool: EarnPosition
    mode: EarnConfirmationMode
    /** In the deposit token. */
    inputAmount?: string
    useMax?: boolean
  }
}
