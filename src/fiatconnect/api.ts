// The maker's API knows the providers and gathers their quotes.

import BigNumber from 'bignumber.js'
import { ApiError } from 'src/api/ApiError'
import { request } from 'src/api/request'
import {
  amount,
  dateText,
  ifValid,
  listOf,
  longText,
  maybe,
  name,
  recordOf,
  shortText,
  webAddress,
} from 'src/api/schemas'
import {
  convertToFiatConnectFiatCurrency,
  WALLET_CRYPTO_TO_FIATCONNECT_CRYPTO,
} from 'src/fiatconnect/currencies'
import type { FiatConnectProviderInfo, FiatConnectQuoteResponse } from 'src/fiatconnect/types'
import { getCicoTimeout } from 'src/fiatExchanges/getCicoTimeout'
import { CICOFlow } from 'src/fiatExchanges/types'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import * as v from 'valibot'

const TAG = 'FIATCONNECT'

const flag = v.nullish(v.boolean(), false)
const provider = v.object({
  id: shortText,
  providerName: name,
  imageUrl: ifValid(webAddress),
  iconUrl: ifValid(webAddress),
  baseUrl: webAddress,
  apiKey: maybe(longText),
  websiteUrl: webAddress,
  termsAndConditionsUrl: webAddress,
  privacyPolicyUrl: webAddress,
  isNew: v.nullish(v.object({ in: flag, out: flag }), {}),
})

/** ms */
const SURELY_EXPIRED = 60_000
const USUAL_LIFETIME = 300_000

/**
 * Until when a quote holds. Nobody offers one that ran out a minute ago: then the phone's clock is ahead, and
 * each new quote would count as expired, too. The provider refuses what has really run out.
 */
const guaranteedUntil = v.pipe(
  dateText,
  v.transform((time) =>
    Date.parse(time) < Date.now() - SURELY_EXPIRED
      ? new Date(Date.now() + USUAL_LIFETIME).toISOString()
      : time
  )
)

const allowedValues = v.nullish(recordOf(v.array(shortText), 'allowed values'), {})
const offer = v.object({
  quote: v.object({
    quoteId: shortText,
    fiatType: shortText,
    cryptoType: shortText,
    fiatAmount: amount,
    cryptoAmount: amount,
    guaranteedUntil,
    transferType: v.picklist(['TransferIn', 'TransferOut']),
    fee: maybe(amount),
    feeType: maybe(shortText),
    feeFrequency: maybe(shortText),
  }),
  kyc: v.object({
    kycRequired: v.boolean(),
    kycSchemas: v.nullish(v.array(v.object({ kycSchema: shortText, allowedValues })), []),
  }),
  fiatAccount: recordOf(
    v.object({
      fiatAccountSchemas: v.array(v.object({ fiatAccountSchema: shortText, allowedValues })),
      settlementTimeLowerBound: ifValid(shortText),
      settlementTimeUpperBound: ifValid(shortText),
    }),
    'fiat account type'
  ),
})
const refusal = v.object({
  error: shortText,
  minimumFiatAmount: ifValid(amount),
  maximumFiatAmount: ifValid(amount),
  minimumCryptoAmount: ifValid(amount),
  maximumCryptoAmount: ifValid(amount),
})
const answer = v.variant('ok', [
  v.object({ id: shortText, ok: v.literal(true), val: offer }),
  v.object({ id: shortText, ok: v.literal(false), val: refusal }),
])

export async function getFiatConnectProviders(address: string): Promise<FiatConnectProviderInfo[]> {
  const { providers } = await request(networkConfig.getFiatConnectProvidersUrl, {
    query: { address },
    timeout: getCicoTimeout(),
    reply: v.object({ providers: listOf(provider, 'FiatConnect provider') }),
    failure: ({ status, statusText }) => {
      Logger.error(TAG, `Failure response fetching FiatConnect providers: ${status}`)
      return `Failure response fetching FiatConnect providers. ${status}  ${statusText}`
    },
  })
  return providers
}

interface QuotesRequest {
  fiatConnectProviders: FiatConnectProviderInfo[]
  localCurrency: LocalCurrencyCode
  /** The token's symbol. */
  digitalAsset: string
  cryptoAmount: number
  fiatAmount: number
  country: string
  flow: CICOFlow
  address: string
  signal?: AbortSignal
}

/** The service's own refusal, as opposed to a gateway's page. */
function isRefusalInJson(error: unknown): error is ApiError {
  if (!(error instanceof ApiError)) return false
  try {
    JSON.parse(error.body)
    return true
  } catch {
    return false
  }
}

async function getFiatConnectQuotes(search: QuotesRequest): Promise<FiatConnectQuoteResponse[]> {
  const { fiatConnectProviders: providers, country, address, signal } = search
  const fiatType = convertToFiatConnectFiatCurrency(search.localCurrency)
  const cryptoType = WALLET_CRYPTO_TO_FIATCONNECT_CRYPTO[search.digitalAsset]
  if (!fiatType || !cryptoType) return []
  const isCashIn = search.flow === CICOFlow.CashIn
  const typedAmount = isCashIn ? 'fiatAmount' : 'cryptoAmount'

  const { quotes } = await request(networkConfig.getFiatConnectQuotesUrl, {
    query: {
      fiatType,
      cryptoType,
      [typedAmount]: new BigNumber(search[typedAmount]).toFixed(),
      country,
      address,
      providers: providers.map(({ id }) => id).join(','),
      quoteType: isCashIn ? 'in' : 'out',
    },
    timeout: getCicoTimeout(),
    signal,
    reply: v.object({ quotes: listOf(answer, 'FiatConnect quote') }),
  }).catch((error) => {
    if (!isRefusalInJson(error)) throw error
    Logger.error(
      TAG,
      `Failure response fetching FiatConnect quotes: ${error.body} , returning empty list`
    )
    return { quotes: [] }
  })

  /** Providers round amounts. */
  const isAsked = ({ quote }: v.InferOutput<typeof offer>) =>
    quote.fiatType === fiatType &&
    quote.cryptoType === cryptoType &&
    quote.transferType === (isCashIn ? 'TransferIn' : 'TransferOut') &&
    Math.abs(Number(quote[typedAmount]) / search[typedAmount] - 1) < 0.01

  return quotes.flatMap((answer) => {
    const { id, ok, val } = answer
    const provider = providers.find((each) => each.id === id)
    if (provider && (!answer.ok || isAsked(answer.val))) {
      return { ...val, ok, provider } as FiatConnectQuoteResponse
    }
    Logger.warn(TAG, `Skipping a quote that was not asked for, of the provider ${id}`)
    return []
  })
}

/** Gives none for a direction that is switched off, or a currency that the protocol doesn't know. */
export async function fetchQuotes({
  fiatConnectCashInEnabled,
  fiatConnectCashOutEnabled,
  ...search
}: QuotesRequest & { fiatConnectCashInEnabled: boolean; fiatConnectCashOutEnabled: boolean }) {
  const isEnabled =
    search.flow === CICOFlow.CashIn ? fiatConnectCashInEnabled : fiatConnectCashOutEnabled
  return isEnabled ? getFiatConnectQuotes(search) : []
}
