import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const verificationScreens = screenGroup(
  screen(Screens.VerificationStartScreen, () => import('src/verify/VerificationStartScreen')),
  screen(
    Screens.VerificationCodeInputScreen,
    () => import('src/verify/VerificationCodeInputScreen')
  )
)

export const verificationModals = screenGroup(
  screen(Screens.SelectCountry, () => import('src/verify/SelectCountry'))
)
