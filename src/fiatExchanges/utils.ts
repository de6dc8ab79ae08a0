import type BigNumber from 'bignumber.js'
import type { NormalizedQuote } from 'src/fiatExchanges/quotes/NormalizedQuote'
import {
  CICOFlow,
  type ExternalExchange,
  type ExternalProvider,
  type LegacyMobileMoneyProvider,
  PaymentMethod,
  type ProviderSelectionAnalyticsData,
  type RawQuote,
  type SimplexQuote,
} from 'src/fiatExchanges/types'
import type { TokenInfo } from 'src/tokens/types'
import { networkConfig } from 'src/web3/networkConfig'

/** A sale is typed in tokens, a purchase in the local currency. */
export const isUserInputCrypto = (flow: CICOFlow) => flow === CICOFlow.CashOut

export const isSimplexQuote = (quote?: RawQuote): quote is SimplexQuote =>
  !!quote && 'wallet_id' in quote

export const filterProvidersByPaymentMethod = (
  paymentMethod: PaymentMethod,
  providers?: ExternalProvider[]
) => providers?.find(({ paymentMethods }) => paymentMethods.includes(paymentMethod))

export const legacyOfferFor = (provider: LegacyMobileMoneyProvider, tokenId: string) =>
  tokenId === networkConfig.cusdTokenId ? provider.cusd : provider.celo

export function filterLegacyMobileMoneyProviders(
  providers: LegacyMobileMoneyProvider[] | undefined,
  flow: CICOFlow,
  country: string | null,
  tokenId: string
): LegacyMobileMoneyProvider[] {
  const isServed = tokenId === networkConfig.cusdTokenId || tokenId === networkConfig.celoTokenId
  if (!providers || !country || !isServed) return []
  const direction = flow === CICOFlow.CashIn ? 'cashIn' : 'cashOut'
  return providers.filter(
    (provider) =>
      (provider.cusd[direction] || provider.celo[direction]) &&
      legacyOfferFor(provider, tokenId).countries.includes(country)
  )
}

export function getProviderSelectionAnalyticsData({
  normalizedQuotes,
  usdToLocalRate,
  tokenInfo,
  legacyMobileMoneyProviders = [],
  centralizedExchanges = [],
  coinbasePayAvailable,
  transferCryptoAmount,
  cryptoType,
}: {
  normalizedQuotes: NormalizedQuote[]
  usdToLocalRate: string | null
  tokenInfo?: TokenInfo
  legacyMobileMoneyProviders?: LegacyMobileMoneyProvider[]
  centralizedExchanges?: ExternalExchange[]
  coinbasePayAvailable: boolean
  transferCryptoAmount: number
  cryptoType: string
}): ProviderSelectionAnalyticsData {
  const centralizedExchangesAvailable = centralizedExchanges.length > 0
  const paymentMethodsAvailable = {
    [PaymentMethod.Bank]: false,
    [PaymentMethod.Card]: false,
    [PaymentMethod.FiatConnectMobileMoney]: false,
    [PaymentMethod.Coinbase]: coinbasePayAvailable,
    [PaymentMethod.MobileMoney]: legacyMobileMoneyProviders.length > 0,
    [PaymentMethod.Airtime]: false,
  }
  let lowest: { fee: BigNumber; quote: NormalizedQuote } | undefined
  for (const quote of normalizedQuotes) {
    paymentMethodsAvailable[quote.getPaymentMethod()] = true
    const fee = tokenInfo && quote.getFeeInCrypto(usdToLocalRate, tokenInfo)
    if (fee && (!lowest || fee.lt(lowest.fee))) lowest = { fee, quote }
  }
  return {
    transferCryptoAmount,
    cryptoType,
    paymentMethodsAvailable,
    lowestFeePaymentMethod: lowest?.quote.getPaymentMethod(),
    lowestFeeProvider: lowest?.quote.getProviderId(),
    lowestFeeKycRequired: lowest && !!lowest.quote.getKycInfo(),
    centralizedExchangesAvailable,
    coinbasePayAvailable,
    lowestFeeCryptoAmount: lowest?.fee.toNumber(),
    totalOptions:
      Number(centralizedExchangesAvailable) +
      Number(coinbasePayAvailable) +
      legacyMobileMoneyProviders.length +
      normalizedQuotes.length,
    networkId: tokenInfo?.networkId,
  }
}
