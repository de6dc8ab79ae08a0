import type { FiatExchangeFlow } from 'src/fiatExchanges/types'
import type { Screens } from 'src/navigator/Screens'

export interface FiatExchangesRoutes {
  [Screens.FiatExchangeAmount]: { tokenId: string; flow: FiatExchangeFlow; tokenSymbol: string }
  [Screens.FiatExchangeCurrencyBottomSheet]: { flow: FiatExchangeFlow }
}
