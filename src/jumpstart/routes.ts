import type { Deposit } from 'src/jumpstart/types'
import type { Screens } from 'src/navigator/Screens'

export interface LinkParams {
  tokenId: string
  /** In whole tokens. */
  sendAmount: string
  /** It holds the key: nothing may store these routes, and logs and reports cut it off (`redactUrl`). */
  link: string
}

export interface JumpstartRoutes {
  [Screens.JumpstartSendConfirmation]: LinkParams & Pick<Deposit, 'beneficiaryAddress'>
  [Screens.JumpstartShareLink]: LinkParams
}
