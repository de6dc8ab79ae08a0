import { type RequestOptions, request } from 'src/api/request'
import {
  amount,
  anyRecord,
  ifValid,
  listOf,
  longText,
  maybe,
  name,
  shortText,
  textUpTo,
  webAddress,
} from 'src/api/schemas'
import { getCicoTimeout } from 'src/fiatExchanges/getCicoTimeout'
import {
  type ExternalExchange,
  type ExternalProvider,
  type LegacyMobileMoneyProvider,
  PaymentMethod,
  type SimplexQuote,
} from 'src/fiatExchanges/types'
import { hasDatabase, readOnceFromFirebase } from 'src/firebase/database'
import type { UserLocationData } from 'src/networkInfo/types'
import { appInfo } from 'src/platform/appInfo'
import { readUniqueId, readUserAgent } from 'src/platform/deviceInfo'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { networkConfig } from 'src/web3/networkConfig'
import type { NetworkId } from 'src/web3/networks'
import * as v from 'valibot'

const TAG = 'fiatExchanges:utils'

const figure = v.pipe(v.number(), v.finite())
const flag = v.nullish(v.boolean(), false)
const paymentMethod = v.enum(PaymentMethod)

// Loose, because the quote goes back to Simplex as it came.
const simplexQuote = v.looseObject({
  wallet_id: shortText,
  fiat_money: v.looseObject({ total_amount: figure, base_amount: figure, currency: shortText }),
  digital_money: v.looseObject({ amount: figure, currency: shortText }),
})
const quote = v.union([
  simplexQuote,
  v.object({
    paymentMethod,
    digitalAsset: shortText,
    fiatFee: ifValid(figure),
    returnedAmount: maybe(amount),
    url: ifValid(webAddress),
    extraReqs: maybe(v.object({ mobileCarrier: maybe(shortText) })),
  }),
])
const provider = v.object({
  name,
  paymentMethods: listOf(paymentMethod, 'payment method'),
  url: ifValid(webAddress),
  logo: ifValid(webAddress),
  logoWide: ifValid(webAddress),
  cashIn: flag,
  cashOut: flag,
  restricted: flag,
  unavailable: flag,
  quote: maybe(v.union([listOf(quote, 'quote'), quote])),
})
const legacyOffer = v.object({
  cashIn: v.boolean(),
  cashOut: v.boolean(),
  url: v.string(),
  countries: v.array(v.pipe(v.string(), v.length(2))),
})
const legacyProvider = v.object({ celo: legacyOffer, cusd: legacyOffer })

const limits = (failure = 'Fetch failed'): RequestOptions => ({
  timeout: getCicoTimeout(),
  failure: ({ status }) => `${failure} with status ${status}`,
})

async function logFailure<Result>(tag: string, message: string, work: () => Promise<Result>) {
  try {
    return await work()
  } catch (error) {
    Logger.error(tag, message, ensureError(error))
    throw error
  }
}

export const fetchExchanges = (
  country: string | null,
  tokenId: string
): Promise<ExternalExchange[]> =>
  logFailure(TAG, 'Failure fetching available exchanges', async () => {
    const exchanges = await request(
      `${networkConfig.fetchExchangesUrl}?country=${country ?? 'us'}&tokenId=${tokenId}`,
      {
        ...limits('Fetch exchanges failed'),
        reply: listOf(v.object({ name, link: webAddress }), 'exchange'),
      }
    )
    Logger.debug(TAG, 'got exchanges')
    return exchanges
  })

interface ProviderRequest {
  userLocation: UserLocationData
  walletAddress: string
  fiatCurrency: string
  digitalAsset: string
  fiatAmount: number
  digitalAssetAmount: number
  txType: 'buy' | 'sell'
  networkId: NetworkId
}

export const fetchProviders = (json: ProviderRequest): Promise<ExternalProvider[]> =>
  logFailure(`${TAG}:fetchProviders`, 'Failed to fetch providers', () =>
    request(networkConfig.providerFetchUrl, {
      ...limits(),
      json,
      reply: listOf(provider, 'provider'),
    })
  )

export const fetchSimplexPaymentData = (
  userAddress: string,
  phoneNumber: string | null,
  phoneNumberVerified: boolean,
  simplexQuote: SimplexQuote,
  currentIpAddress: string
) =>
  logFailure(`${TAG}:fetchSimplexPaymentData`, 'Failed to fetch simplex payment data', async () => {
    const [id, userAgent] = await Promise.all([readUniqueId(), readUserAgent()])
    const { error, ...payment } = await request(networkConfig.simplexApiUrl, {
      ...limits(),
      json: {
        type: 'payment',
        userAddress,
        phoneNumber,
        phoneNumberVerified,
        simplexQuote,
        currentIpAddress,
        deviceInfo: { id, appVersion: appInfo.version, userAgent },
      },
      reply: v.object({
        error: maybe(longText),
        checkoutHtml: maybe(textUpTo(1_000_000)),
        paymentId: maybe(shortText),
      }),
    })
    if (error) throw new Error(error)
    return payment
  })

export async function fetchLegacyMobileMoneyProviders(): Promise<LegacyMobileMoneyProvider[]> {
  if (!(await hasDatabase())) return []
  const entries = await readOnceFromFirebase('localCicoProviders', anyRecord)
  return Object.entries(entries).flatMap(([name, entry]) =>
    v.is(legacyProvider, entry) ? { ...entry, name } : []
  )
}

export const fetchCoinbasePayAppId = () =>
  readOnceFromFirebase('coinbasePay/appId', v.nullable(shortText))
