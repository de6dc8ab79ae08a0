import type { CoinbasePayEvents, FiatExchangeEvents } from 'src/analytics/Events'
import type {
  ProviderSelectionAnalyticsData as Choices,
  CICOFlow,
  FiatExchangeFlow,
  PaymentMethod,
} from 'src/fiatExchanges/types'

type Flow = { flow: CICOFlow }
type Section = Flow & { paymentMethod: PaymentMethod }
type Amount = Flow & { amount: number; currency: string }

export interface FiatExchangesEventProperties {
  [FiatExchangeEvents.cico_landing_select_flow]: { flow: FiatExchangeFlow }
  [FiatExchangeEvents.cico_landing_how_to_fund]: undefined
  [FiatExchangeEvents.cico_amount_chosen]: Amount
  [FiatExchangeEvents.cico_amount_chosen_invalid]: Amount
  [FiatExchangeEvents.cico_providers_section_impression]: Section & {
    quoteCount: number
    providers: string[]
  }
  [FiatExchangeEvents.cico_providers_section_expand]: Section
  [FiatExchangeEvents.cico_providers_section_collapse]: Section
  [FiatExchangeEvents.cico_providers_new_info_opened]: Section & { provider: string }
  [FiatExchangeEvents.cico_providers_quote_selected]: Section &
    Choices & {
      provider: string
      feeCryptoAmount?: number
      kycRequired: boolean
      isLowestFee?: boolean
    }
  [FiatExchangeEvents.cico_providers_exchanges_selected]: Flow & Choices
  [FiatExchangeEvents.cico_providers_fetch_quotes_result]: Flow &
    Omit<Choices, 'transferCryptoAmount'> & {
      fiatType: string
      defaultFiatType: string
      fiatAmount?: number
      cryptoAmount?: number
    }
  [FiatExchangeEvents.cico_providers_unavailable_impression]: Flow
  [FiatExchangeEvents.cico_providers_unavailable_selected]: Flow
  [FiatExchangeEvents.cico_providers_back]: Flow
  [FiatExchangeEvents.cico_exchange_qr_back]: Flow
  [FiatExchangeEvents.cico_exchange_qr_share]: Flow
  [FiatExchangeEvents.cico_exchange_qr_copy_address]: Flow
  [FiatExchangeEvents.cico_exchange_qr_bottom_sheet_open]: Flow
  [FiatExchangeEvents.cico_exchange_qr_bottom_sheet_close]: Flow
  [FiatExchangeEvents.cico_exchange_qr_bottom_sheet_link_press]: Flow & { exchange: string }
  [FiatExchangeEvents.cico_non_celo_exchange_send_bar_continue]: undefined
  [FiatExchangeEvents.cico_simplex_open_webview]: {
    amount: number
    cryptoCurrency: string
    feeInFiat: number
    fiatCurrency: string
  }
  [FiatExchangeEvents.external_exchange_link]: { name: string; link: string; isCashIn: boolean }
  [FiatExchangeEvents.spend_merchant_link]: { name: string; link: string }
  [FiatExchangeEvents.cash_in_success]: { provider?: string }
  [CoinbasePayEvents.coinbase_pay_flow_start]: Choices
  [CoinbasePayEvents.coinbase_pay_flow_exit]: undefined
}
