import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const sendScreens = screenGroup(
  screen(Screens.SendSelectRecipient, () => import('src/send/recipient/SendSelectRecipient')),
  screen(Screens.SendEnterAmount, () => import('src/send/SendEnterAmount')),
  screen(Screens.SendConfirmation, () => import('src/send/SendConfirmation')),
  screen(Screens.ValidateRecipientIntro, () => import('src/send/secure/ValidateRecipientIntro')),
  screen(
    Screens.ValidateRecipientAccount,
    () => import('src/send/secure/ValidateRecipientAccount')
  ),
  screen(Screens.Invite, () => import('src/invite/Invite'))
)

export const sendModals = screenGroup(
  screen(Screens.SendConfirmationModal, () => import('src/send/SendConfirmation'))
)
