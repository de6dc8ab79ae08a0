import { Screens } from 'src/navigator/Screens'
import { screen, screenGroup, tabOrSheet } from 'src/navigator/screenLoader'

export const fiatExchangeScreens = screenGroup(
  screen(Screens.WithdrawSpend, () => import('src/fiatExchanges/WithdrawSpend')),
  screen(Screens.Spend, () => import('src/fiatExchanges/Spend')),
  screen(Screens.FiatExchangeAmount, () => import('src/fiatExchanges/FiatExchangeAmount')),
  screen(Screens.SelectProvider, () => import('src/fiatExchanges/providers/SelectProviderScreen')),
  screen(Screens.Simplex, () => import('src/fiatExchanges/SimplexScreen')),
  screen(Screens.CoinbasePayScreen, () => import('src/fiatExchanges/CoinbasePayScreen')),
  screen(Screens.CashInSuccess, () => import('src/fiatExchanges/CashInSuccessScreen')),
  screen(Screens.ExchangeQR, () => import('src/fiatExchanges/ExchangeQR')),
  screen(Screens.ExternalExchanges, () => import('src/fiatExchanges/ExternalExchanges'))
)

export const fiatExchangeSheets = screenGroup(
  tabOrSheet(
    Screens.FiatExchangeCurrencyBottomSheet,
    () => import('src/fiatExchanges/FiatExchangeCurrencyBottomSheet')
  )
)
