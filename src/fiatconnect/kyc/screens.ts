import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const kycScreens = screenGroup(
  screen(Screens.KycLanding, () => import('src/fiatconnect/kyc/KycLanding')),
  screen(Screens.KycDenied, () => import('src/fiatconnect/kyc/KycDenied')),
  screen(Screens.KycExpired, () => import('src/fiatconnect/kyc/KycExpired')),
  screen(Screens.KycPending, () => import('src/fiatconnect/kyc/KycPending'))
)
