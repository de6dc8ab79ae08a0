import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const transactionScreens = screenGroup(
  screen(
    Screens.TransactionDetailsScreen,
    () => import('src/transactions/feed/details/TransactionDetailsScreen')
  )
)
