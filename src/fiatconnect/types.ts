import type BigNumber from 'bignumber.js'
import type { KycStatus } from 'src/account/types'
import type { SettlementEstimation } from 'src/fiatExchanges/quotes/settlement'
import type { CICOFlow } from 'src/fiatExchanges/types'
import type { TokenInfo } from 'src/tokens/types'
import type { CiCoCurrency } from 'src/web3/currencies'

// The protocol's words, as far as the app knows them

export enum FiatAccountType {
  BankAccount = 'BankAccount',
  MobileMoney = 'MobileMoney',
}

export enum FiatAccountSchema {
  AccountNumber = 'AccountNumber',
  IBANNumber = 'IBANNumber',
  IFSCAccount = 'IFSCAccount',
  MobileMoney = 'MobileMoney',
  PIXAccount = 'PIXAccount',
}

export enum PIXKeyType {
  EMAIL = 'EMAIL',
  PHONE = 'PHONE',
  CPF = 'CPF',
  RANDOM = 'RANDOM',
}

export enum KycSchema {
  PersonalDataAndDocuments = 'PersonalDataAndDocuments',
  PersonalDataAndDocumentsDetailed = 'PersonalDataAndDocumentsDetailed',
}

/** What a provider makes of the user's identity. */
export enum FiatConnectKycStatus {
  KycNotCreated = 'KycNotCreated',
  KycPending = 'KycPending',
  KycApproved = 'KycApproved',
  KycDenied = 'KycDenied',
  KycExpired = 'KycExpired',
}

export interface KycStatusResponse {
  /** By KYC schema. A `FiatConnectKycStatus`, unless the backend knows more of them than the app. */
  kycStatus: Partial<Record<string, string>>
  persona?: KycStatus
}

export interface FiatConnectProviderInfo {
  id: string
  providerName: string
  imageUrl?: string
  iconUrl?: string
  /** The root of the provider's endpoints. */
  baseUrl: string
  /** Never to be logged. */
  apiKey?: string
  websiteUrl: string
  termsAndConditionsUrl: string
  privacyPolicyUrl: string
  isNew: { in: boolean; out: boolean }
}

/** What a provider promises. Amounts are decimal texts. */
export interface QuoteTerms {
  quoteId: string
  fiatType: string
  cryptoType: string
  fiatAmount: string
  cryptoAmount: string
  guaranteedUntil: string
  transferType: 'TransferIn' | 'TransferOut'
  /** In what the user pays with, and a part of that amount. */
  fee?: string
  feeType?: string
  feeFrequency?: string
}

/** By field: the only values that the provider takes. */
export type AllowedValues = Partial<Record<string, string[]>>

interface FiatAccountTypeOffer {
  fiatAccountSchemas: { fiatAccountSchema: string; allowedValues: AllowedValues }[]
  /** Seconds, as is the upper bound. */
  settlementTimeLowerBound?: string
  settlementTimeUpperBound?: string
}

export interface FiatConnectQuoteSuccess {
  ok: true
  provider: FiatConnectProviderInfo
  quote: QuoteTerms
  kyc: { kycRequired: boolean; kycSchemas: { kycSchema: string; allowedValues: AllowedValues }[] }
  /** By account type, among them types that the app doesn't know. */
  fiatAccount: Record<string, FiatAccountTypeOffer>
}

interface FiatConnectQuoteError {
  ok: false
  provider: FiatConnectProviderInfo
  error: string
  minimumFiatAmount?: string
  maximumFiatAmount?: string
  minimumCryptoAmount?: string
  maximumCryptoAmount?: string
}

export type FiatConnectQuoteResponse = FiatConnectQuoteSuccess | FiatConnectQuoteError

/** A linked account, as its provider lists it. */
export interface FiatAccount {
  providerId: string
  fiatAccountId: string
  /** Shows no more of the number than it takes to recognise it. */
  accountName: string
  institutionName: string
  fiatAccountType: string
  fiatAccountSchema: string
}

/** A `FiatConnectQuote` as actions and routes carry it: the class itself dispatches such an action. */
export interface ChosenQuote {
  readonly flow: CICOFlow
  readonly quote: FiatConnectQuoteSuccess
  getTokenId(): string
  getQuoteId(): string
  getGuaranteedUntil(): Date
  getTimeEstimation(): SettlementEstimation
  getKycSchema(): KycSchema | undefined

  getProviderInfo(): FiatConnectProviderInfo
  getProviderId(): string
  getProviderName(): string
  getProviderIcon(): string | undefined
  getProviderApiKey(): string | undefined
  getProviderBaseUrl(): string
  getProviderWebsiteUrl(): string
  getProviderTermsAndConditionsUrl(): string
  getProviderPrivacyPolicyUrl(): string

  getFiatAmount(): string
  getFiatType(): string
  getCryptoAmount(): string
  getCryptoType(): string
  getCryptoCurrency(): CiCoCurrency
  getFeeInCrypto(usdToLocalRate: string | null, tokenInfo: TokenInfo): BigNumber | null
  getFeeInFiat(usdToLocalRate: string | null, tokenInfo: TokenInfo): BigNumber | null

  getFiatAccountType(): FiatAccountType
  getFiatAccountSchema(): FiatAccountSchema
  getFiatAccountSchemaAllowedValues(key: string): string[] | undefined
}

// The state's records

export enum SendingTransferStatus {
  Sending = 'Sending',
  Completed = 'Completed',
  Failed = 'Failed',
  /** The user has closed the PIN pad. */
  Cancelled = 'Cancelled',
  /** The payment may yet be mined, so it must not be made again. */
  TxProcessing = 'TxProcessing',
}

export enum SendingFiatAccountStatus {
  NotSending = 'NotSending',
  Sending = 'Sending',
  KycApproved = 'KycApproved',
}

export interface FiatConnectTransfer {
  quoteId: string
  flow: CICOFlow
  /** Only a completed transfer out has one. */
  txHash: string | null
  status: SendingTransferStatus
}

export interface TransferRequest {
  /** The provider makes one transfer of all requests with the same key. */
  idempotencyKey: string
  provider: FiatConnectProviderInfo
  fiatAccountId: string
  quote: QuoteTerms
}

/** What a withdrawal's payment to the provider is for. */
export interface FiatConnectPayment {
  transferId: string
  providerId: string
  fiatAccountId: string
  quote: QuoteTerms
}

/** By this the feed knows a payment for a withdrawal. */
export interface CachedFiatConnectTransfer extends FiatConnectPayment {
  /** In lower case. */
  txHash: string
}

export interface CachedFiatAccountUse {
  providerId: string
  fiatAccountId: string
  fiatAccountType: string
  fiatAccountSchema: string
  flow: CICOFlow
  cryptoType: CiCoCurrency
  fiatType: string
}

/** What it takes to ask for the same quote again, once the provider has approved the user's identity. */
export interface CachedQuoteParams {
  cryptoAmount: string
  fiatAmount: string
  flow: CICOFlow
  cryptoType: CiCoCurrency
  fiatType: string
}

/** Replaces the check of a form's field, its message, or both. */
export interface SchemaFieldOverride {
  regex?: string
  /** The last part of a text's key, in the field's group of texts. */
  errorString?: string
  errorParams?: Record<string, string | number>
}

type By<Value> = Partial<Record<string, Value>>

/** By country code, fiat account schema and field. */
export type SchemaCountryOverrides = By<By<By<SchemaFieldOverride>>>
