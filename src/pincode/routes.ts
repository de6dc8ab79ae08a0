import type { Screens } from 'src/navigator/Screens'
import type { PincodeEnterParams, PincodeSetParams } from 'src/pincode/types'

export interface PincodeRoutes {
  [Screens.PincodeEnter]: PincodeEnterParams
  [Screens.PincodeSet]: PincodeSetParams | undefined
}
