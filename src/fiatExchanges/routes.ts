import type {
  CICOFlow,
  CicoAmount,
  ExternalExchange,
  FiatExchangeFlow,
  SimplexQuote,
} from 'src/fiatExchanges/types'
import type { Screens } from 'src/navigator/Screens'
import type { Currency } from 'src/web3/currencies'
import type { NetworkId } from 'src/web3/networks'

export interface FiatExchangesRoutes {
  [Screens.BidaliScreen]: { currency?: Currency } | undefined
  [Screens.CashInSuccess]: { provider?: string } | undefined
  [Screens.CoinbasePayScreen]: { uri: string }
  [Screens.ExchangeQR]: { flow: CICOFlow; exchanges?: ExternalExchange[] }
  [Screens.ExternalExchanges]: { tokenId: string; exchanges?: ExternalExchange[] }
  [Screens.FiatExchangeAmount]: { tokenId: string; flow: CICOFlow; tokenSymbol: string }
  [Screens.FiatExchangeCurrencyBottomSheet]: { flow: FiatExchangeFlow; networkId?: NetworkId }
  [Screens.SelectProvider]: { flow: CICOFlow; tokenId: string; amount: CicoAmount }
  [Screens.Simplex]: { simplexQuote: SimplexQuote; tokenId: string }
}
