import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const pincodeModals = screenGroup(
  screen(Screens.PincodeEnter, () => import('src/pincode/PincodeEnter'))
)
