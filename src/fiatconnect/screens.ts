import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup } from 'src/navigator/screenLoader'

export const fiatConnectScreens = screenGroup(
  screen(
    Screens.FiatConnectLinkAccount,
    () => import('src/fiatconnect/account/FiatConnectLinkAccountScreen')
  ),
  screen(Screens.FiatDetailsScreen, () => import('src/fiatconnect/account/FiatDetailsScreen')),
  screen(
    Screens.FiatConnectRefetchQuote,
    () => import('src/fiatconnect/FiatConnectRefetchQuoteScreen')
  ),
  screen(Screens.FiatConnectReview, () => import('src/fiatconnect/review/FiatConnectReviewScreen')),
  screen(
    Screens.FiatConnectTransferStatus,
    () => import('src/fiatconnect/transfer/FiatConnectTransferStatusScreen')
  )
)
