import type { Dispatch } from '@reduxjs/toolkit'
import type BigNumber from 'bignumber.js'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import type { SettlementEstimation } from 'src/fiatExchanges/quotes/settlement'
import type {
  CICOFlow,
  PaymentMethod,
  ProviderSelectionAnalyticsData,
} from 'src/fiatExchanges/types'
import type { TokenInfo } from 'src/tokens/types'

/** An offer that the user can choose, whatever its source. */
export abstract class NormalizedQuote {
  abstract getPaymentMethod(): PaymentMethod
  abstract getCryptoType(): string
  abstract getFeeInCrypto(usdToLocalRate: string | null, tokenInfo: TokenInfo): BigNumber | null
  abstract getFeeInFiat(usdToLocalRate: string | null, tokenInfo: TokenInfo): BigNumber | null
  /** The carrier that the user must have. */
  abstract getMobileCarrier(): string | undefined
  /** Names the identity check that the provider asks for. */
  abstract getKycInfo(): string | null
  abstract getTimeEstimation(): SettlementEstimation
  /** Takes the user to the offer. */
  abstract navigate(dispatch: Dispatch): void
  abstract getProviderName(): string
  abstract getProviderLogo(): string | undefined
  abstract getProviderId(): string
  abstract isProviderNew(): boolean
  /** Tokens for a purchase, local money for a sale. */
  abstract getReceiveAmount(): BigNumber | null
  abstract getTokenId(): string

  onPress(
    flow: CICOFlow,
    dispatch: Dispatch,
    analyticsData: ProviderSelectionAnalyticsData,
    feeInCrypto: BigNumber | null
  ) {
    return () => {
      const fee = feeInCrypto?.toNumber()
      AppAnalytics.track(FiatExchangeEvents.cico_providers_quote_selected, {
        flow,
        paymentMethod: this.getPaymentMethod(),
        provider: this.getProviderId(),
        feeCryptoAmount: fee,
        kycRequired: !!this.getKycInfo(),
        isLowestFee: fee === undefined ? undefined : fee === analyticsData.lowestFeeCryptoAmount,
        ...analyticsData,
      })
      this.navigate(dispatch)
    }
  }
}
