import type { Dispatch } from '@reduxjs/toolkit'
import BigNumber from 'bignumber.js'
import { selectFiatConnectQuote } from 'src/fiatconnect/slice'
import {
  type AllowedValues,
  type ChosenQuote,
  FiatAccountSchema,
  FiatAccountType,
  type FiatConnectQuoteSuccess,
  KycSchema,
  PIXKeyType,
} from 'src/fiatconnect/types'
import { NormalizedQuote } from 'src/fiatExchanges/quotes/NormalizedQuote'
import { defaultEstimations, estimateFromBounds } from 'src/fiatExchanges/quotes/settlement'
import { CICOFlow, PaymentMethod } from 'src/fiatExchanges/types'
import { translator } from 'src/i18n/translator'
import { convertLocalToTokenAmount, convertTokenToLocalAmount } from 'src/tokens/convert'
import { resolveCICOCurrency } from 'src/tokens/currencies'
import type { TokenInfo } from 'src/tokens/types'

const DEFAULT_ALLOWED_VALUES: Partial<Record<FiatAccountSchema, AllowedValues>> = {
  [FiatAccountSchema.PIXAccount]: { keyType: Object.values(PIXKeyType) },
}

interface Fields {
  quote: FiatConnectQuoteSuccess
  fiatAccountType: string
  flow: CICOFlow
  tokenId: string
}

const isOneOf = <Member extends string>(
  members: Record<string, Member>,
  text: string
): text is Member => Object.values<string>(members).includes(text)

/** An offer that is taken up inside the app: one provider's quote, for one type of account. */
export class FiatConnectQuote extends NormalizedQuote implements ChosenQuote {
  readonly quote: FiatConnectQuoteSuccess
  readonly fiatAccountType: FiatAccountType
  readonly flow: CICOFlow
  readonly tokenId: string
  readonly quoteResponseFiatAccountSchema: {
    fiatAccountSchema: string
    allowedValues: AllowedValues
  }
  readonly quoteResponseKycSchema?: { kycSchema: string; allowedValues: AllowedValues }

  /** Throws when the app can't describe the account or prove the identity as the provider wants. */
  constructor({ quote, fiatAccountType, flow, tokenId }: Fields) {
    super()
    const refusal = (reason: string) => new Error(`Error: ${quote.provider.id}. ${reason}`)
    if (!isOneOf(FiatAccountType, fiatAccountType)) {
      throw refusal(`FiatAccountType: ${fiatAccountType} is not supported in the app`)
    }
    const offered = quote.fiatAccount[fiatAccountType]?.fiatAccountSchemas ?? []
    const schema = offered.find((entry) => isOneOf(FiatAccountSchema, entry.fiatAccountSchema))
    if (!schema) {
      const names = offered.map((entry) => entry.fiatAccountSchema)
      throw refusal(`None of the following FiatAccountSchema's are supported: ${names}`)
    }
    if (quote.kyc.kycRequired) {
      const kyc = quote.kyc.kycSchemas.find((entry) => isOneOf(KycSchema, entry.kycSchema))
      if (!kyc) throw refusal('Quote requires KYC, but only unsupported schemas.')
      this.quoteResponseKycSchema = kyc
    }
    this.quote = quote
    this.fiatAccountType = fiatAccountType
    this.flow = flow
    this.tokenId = tokenId
    this.quoteResponseFiatAccountSchema = schema
  }

  /** Quotes travel in actions and routes; whatever writes those down must not get the provider's API key. */
  toJSON() {
    return { providerId: this.getProviderId(), quoteId: this.getQuoteId() }
  }

  private get isCashIn() {
    return this.flow === CICOFlow.CashIn
  }

  /** In the currency that the user pays with. */
  private get fee() {
    const { fee } = this.quote.quote
    return fee === undefined ? null : new BigNumber(fee)
  }

  getPaymentMethod() {
    return this.fiatAccountType === FiatAccountType.BankAccount
      ? PaymentMethod.Bank
      : PaymentMethod.FiatConnectMobileMoney
  }

  getFeeInCrypto(usdToLocalRate: string | null, tokenInfo: TokenInfo) {
    return this.isCashIn
      ? convertLocalToTokenAmount({ localAmount: this.fee, usdToLocalRate, tokenInfo })
      : this.fee
  }

  getFeeInFiat(usdToLocalRate: string | null, tokenInfo: TokenInfo) {
    return this.isCashIn
      ? this.fee
      : convertTokenToLocalAmount({ tokenAmount: this.fee, usdToLocalRate, tokenInfo })
  }

  getKycInfo() {
    return this.quoteResponseKycSchema ? translator.t('selectProviderScreen.idRequired') : null
  }

  getTimeEstimation() {
    const offer = this.quote.fiatAccount[this.fiatAccountType]
    const seconds = (bound?: string) => Number.parseInt(bound || '0', 10)
    return (
      estimateFromBounds(
        seconds(offer?.settlementTimeLowerBound),
        seconds(offer?.settlementTimeUpperBound)
      ) ?? defaultEstimations[this.getPaymentMethod()]
    )
  }

  navigate(dispatch: Dispatch) {
    dispatch(selectFiatConnectQuote({ quote: this }))
  }

  isProviderNew() {
    return this.quote.provider.isNew[this.isCashIn ? 'in' : 'out']
  }

  getReceiveAmount() {
    return new BigNumber(this.isCashIn ? this.getCryptoAmount() : this.getFiatAmount())
  }

  getFiatAccountSchemaAllowedValues(key: string) {
    return (
      this.quoteResponseFiatAccountSchema.allowedValues[key] ??
      DEFAULT_ALLOWED_VALUES[this.getFiatAccountSchema()]?.[key]
    )
  }

  getTokenId = () => this.tokenId
  getMobileCarrier = () => undefined
  getKycSchema = () => this.quoteResponseKycSchema?.kycSchema as KycSchema | undefined
  getFiatAccountType = () => this.fiatAccountType
  getFiatAccountSchema = () =>
    this.quoteResponseFiatAccountSchema.fiatAccountSchema as FiatAccountSchema

  getProviderInfo = () => this.quote.provider
  getProviderId = () => this.quote.provider.id
  getProviderName = () => this.quote.provider.providerName
  getProviderLogo = () => this.quote.provider.imageUrl
  getProviderIcon = () => this.quote.provider.iconUrl
  getProviderApiKey = () => this.quote.provider.apiKey
  getProviderBaseUrl = () => this.quote.provider.baseUrl
  getProviderWebsiteUrl = () => this.quote.provider.websiteUrl
  getProviderTermsAndConditionsUrl = () => this.quote.provider.termsAndConditionsUrl
  getProviderPrivacyPolicyUrl = () => this.quote.provider.privacyPolicyUrl

  getQuoteId = () => this.quote.quote.quoteId
  getFiatAmount = () => this.quote.quote.fiatAmount
  getFiatType = () => this.quote.quote.fiatType
  getCryptoAmount = () => this.quote.quote.cryptoAmount
  getCryptoType = () => this.quote.quote.cryptoType
  getCryptoCurrency = () => resolveCICOCurrency(this.getCryptoType())
  getGuaranteedUntil = () => new Date(this.quote.quote.guaranteedUntil)
}
