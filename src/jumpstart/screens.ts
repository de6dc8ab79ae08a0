import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const jumpstartScreens = screenGroup(
  screen(Screens.JumpstartEnterAmount, () => import('src/jumpstart/send/JumpstartEnterAmount')),
  screen(
    Screens.JumpstartSendConfirmation,
    () => import('src/jumpstart/send/JumpstartSendConfirmation')
  ),
  screen(Screens.JumpstartShareLink, () => import('src/jumpstart/send/JumpstartShareLink')),
  screen(
    Screens.JumpstartTransactionDetailsScreen,
    () => import('src/jumpstart/reclaim/JumpstartTransactionDetailsScreen')
  )
)
