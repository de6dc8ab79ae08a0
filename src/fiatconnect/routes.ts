import type { KycStatus } from 'src/account/types'
import type { ChosenQuote, FiatAccount } from 'src/fiatconnect/types'
import type { CICOFlow } from 'src/fiatExchanges/types'
import type { Screens } from 'src/navigator/Screens'

export interface QuoteParams {
  flow: CICOFlow
  quote: ChosenQuote
}

export interface TransferParams {
  flow: CICOFlow
  normalizedQuote: ChosenQuote
  fiatAccount: FiatAccount
}

export interface FiatConnectRoutes {
  [Screens.FiatConnectLinkAccount]: QuoteParams
  [Screens.FiatConnectRefetchQuote]: { providerId: string; kycSchema: string }
  [Screens.FiatConnectReview]: TransferParams & { shouldRefetchQuote?: boolean }
  [Screens.FiatConnectTransferStatus]: TransferParams
  [Screens.FiatDetailsScreen]: QuoteParams
  [Screens.KycDenied]: QuoteParams & { retryable: boolean }
  [Screens.KycExpired]: QuoteParams
  [Screens.KycLanding]: QuoteParams & { step: 'one' | 'two'; personaKycStatus?: KycStatus }
  [Screens.KycPending]: QuoteParams
}
