import type { NetworkId } from 'src/web3/networks'

/** Which of adding, withdrawing and spending a screen serves. */
export enum FiatExchangeFlow {
  CashIn = 'CashIn',
  CashOut = 'CashOut',
  Spend = 'Spend',
}

/** The direction of a quote or a transfer. */
export enum CICOFlow {
  CashIn = 'CashIn',
  CashOut = 'CashOut',
}

export enum PaymentMethod {
  Bank = 'Bank',
  Card = 'Card',
  Coinbase = 'Coinbase',
  /** A local provider that the realtime database lists. */
  MobileMoney = 'MobileMoney',
  FiatConnectMobileMoney = 'FiatConnectMobileMoney',
  Airtime = 'Airtime',
}

/** The assets that the providers' service knows. */
export enum CloudFunctionDigitalAsset {
  CELO = 'CELO',
  CUSD = 'CUSD',
  CEUR = 'CEUR',
  CREAL = 'CREAL',
  ETH = 'ETH',
}

/** What the row of the exchanges says. */
export enum SelectProviderExchangesText {
  CryptoExchange = 'CryptoExchange',
  DepositFrom = 'DepositFrom',
}

/** Where the row of the exchanges leads. */
export enum SelectProviderExchangesLink {
  ExternalExchangesScreen = 'ExternalExchangesScreen',
  ExchangeQRScreen = 'ExchangeQRScreen',
}

export interface CicoAmount {
  /** In whole tokens. */
  crypto: number
  /** In the local currency, as a whole number. */
  fiat: number
}

interface ProviderQuote {
  paymentMethod: PaymentMethod
  digitalAsset: string
  fiatFee?: number
  /** What the user gets: tokens for a purchase, local money for a sale. */
  returnedAmount?: number | string
  url?: string
  extraReqs?: { mobileCarrier?: string }
}

export interface SimplexQuote {
  wallet_id: string
  fiat_money: { total_amount: number; base_amount: number; currency: string }
  digital_money: { amount: number; currency: string }
}

export type RawQuote = ProviderQuote | SimplexQuote

/** A provider whose checkout runs on its own pages. */
export interface ExternalProvider {
  /** Also its id. */
  name: string
  paymentMethods: PaymentMethod[]
  url?: string
  logo?: string
  logoWide?: string
  cashIn: boolean
  cashOut: boolean
  /** Not to be used in the user's region. */
  restricted: boolean
  unavailable: boolean
  /** With an empty list the provider is offered without amounts; with none, not at all. */
  quote?: RawQuote | RawQuote[]
}

/** A centralized exchange that trades a token in the user's country. */
export interface ExternalExchange {
  name: string
  link: string
}

interface LegacyOffer {
  cashIn: boolean
  cashOut: boolean
  url: string
  countries: string[]
}

export interface LegacyMobileMoneyProvider {
  name: string
  celo: LegacyOffer
  cusd: LegacyOffer
}

/** What stands in the feed in place of the sender of a purchase. */
export interface ProviderDisplayInfo {
  name: string
  icon: string
}

/** What the user had to choose from. */
export type ProviderSelectionAnalyticsData = {
  transferCryptoAmount: number
  cryptoType: string
  paymentMethodsAvailable: Record<PaymentMethod, boolean>
  lowestFeePaymentMethod?: PaymentMethod
  lowestFeeProvider?: string
  lowestFeeKycRequired?: boolean
  centralizedExchangesAvailable: boolean
  coinbasePayAvailable: boolean
  lowestFeeCryptoAmount?: number
  totalOptions: number
  networkId?: NetworkId
}
