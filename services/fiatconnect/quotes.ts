/*
 * Prices an exchange between fiat money and Celo tokens for each provider asked for, and remembers
 * each offer so that a transfer can later be held to it. A request runs through `answer` once per
 * provider, which gives either an error for that provider or a quote with its KYC and account
 * demands. Quotes sit in a map that is also returned to the provider service, which removes those
 * it uses; expired ones are dropped whenever new quotes are asked for. How long a quote lasts can
 * be set per wallet.
 */
import { randomUUID } from 'node:crypto'
import BigNumber from 'bignumber.js'
import { type Address, isAddress } from 'viem'
import { Refusal } from '../http'
import { priceAt } from '../prices'
import { exchangeRate } from '../rates'
import type { Service, World } from '../service'
import { tokensOf } from '../tokens'
import { type AccountOffer, type Provider, providers } from './catalogue'

/**
 * Amounts are decimal strings in whole units, such as "12.5", and `expiresAt` is in milliseconds
 * since the epoch.
 */
export interface Quote {
  providerId: string
  /** Only this wallet may use it. In lower case. */
  address: Address
  direction: 'in' | 'out'
  schema: AccountOffer['schema']
  fiatType: string
  fiatAmount: string
  cryptoType: string
  cryptoAmount: string
  expiresAt: number
}

const LIFETIME = 10 * 60_000
const SMALLEST_IN_USD = 1

/**
 * Gives `undefined` for an unknown symbol. `answer` turns that into an error before it stores a
 * quote, which is why code that works from a stored quote may use `!`.
 */
export const celoTokenOf = (symbol: string) =>
  tokensOf('celo-alfajores').find((token) => token.symbol === symbol)

/** The part of the maker's API that lists the FiatConnect providers and gathers their quotes. */
export function fiatConnectQuotesService({ keep }: World) {
  const quotes = keep('fiatConnectQuotes', new Map<string, Quote>())
  const lifetimes = keep('fiatConnectQuoteLifetimes', new Map<string, number>())

  // Malformed input throws and so fails the whole request, while what this provider can't serve
  // comes back as an `error` value and leaves the other providers' quotes standing.
  function answer(provider: Provider, search: Partial<Record<string, string>>) {
    const { fiatType = '', cryptoType = '', country = '', address = '' } = search
    const direction = search.quoteType === 'in' ? 'in' : 'out'
    const isIn = direction === 'in'
    // The amount is in what the user gives: fiat when paying in, tokens when paying out. A missing
    // one becomes NaN, which the next line refuses.
    const paid = new BigNumber((isIn ? search.fiatAmount : search.cryptoAmount) ?? Number.NaN)
    if (!isAddress(address) || !paid.isFinite()) throw new Refusal(400, 'No address or no amount')

    const account = provider.offerIn(country)
    const token = celoTokenOf(cryptoType)
    const rate = exchangeRate('USD', fiatType)
    if (!account) return { error: 'GeoNotSupported' }
    if (!token) return { error: 'CryptoNotSupported' }
    if (!rate) return { error: 'FiatNotSupported' }
    const priceUsd = Number(priceAt(token, Date.now(), Date.now()))
    // One dollar's worth in the currency that is paid. With 0.9 fiat to the dollar, paying in
    // starts at "0.90"; with a token at 0.5 dollars, paying out starts at "2.00". Exactly the
    // minimum is accepted.
    const smallest = (SMALLEST_IN_USD * (isIn ? rate : 1 / priceUsd)).toFixed(2)
    if (paid.lt(smallest)) {
      return isIn
        ? { error: 'FiatAmountTooLow', minimumFiatAmount: smallest }
        : { error: 'CryptoAmountTooLow', minimumCryptoAmount: smallest }
    }

    // The fee is taken from the paid side before converting, and rounded to 2 places for fiat or 6
    // for tokens.
    const fee = paid.times(provider.feeShare).dp(isIn ? 2 : 6)
    const rest = paid.minus(fee)
    // Fiat for one token, so paying in divides by it and paying out multiplies. Paying in 100 with
    // a fee share of 0.01, a rate of 0.9 and a token at 1 dollar: the fee is 1, the rest 99, and
    // 99 / 0.9 gives 110 tokens.
    const price = rate * priceUsd
    const terms = {
      fiatType,
      cryptoType,
      fiatAmount: (isIn ? paid : rest.times(price).dp(2)).toFixed(),
      cryptoAmount: (isIn ? rest.div(price).dp(6) : paid).toFixed(),
    }
    const quoteId = randomUUID()
    const owner = address.toLowerCase() as Address
    // `??` rather than `||` keeps a lifetime of 0, which gives a quote that is expired at once.
    const expiresAt = Date.now() + (lifetimes.get(owner) ?? LIFETIME)
    const { id: providerId, kycSchema, settlementHours } = provider
    const { type, schema, allowedValues = {} } = account
    quotes.set(quoteId, { ...terms, providerId, address: owner, direction, schema, expiresAt })
    return {
      quote: {
        ...terms,
        quoteId,
        guaranteedUntil: new Date(expiresAt).toISOString(),
        transferType: isIn ? 'TransferIn' : 'TransferOut',
        fee: fee.toFixed(),
      },
      kyc: {
        kycRequired: !!kycSchema,
        kycSchemas: kycSchema ? [{ kycSchema, allowedValues: {} }] : [],
      },
      fiatAccount: {
        [type]: {
          fiatAccountSchemas: [{ fiatAccountSchema: schema, allowedValues }],
          settlementTimeLowerBound: String(settlementHours[0] * 3600),
          settlementTimeUpperBound: String(settlementHours[1] * 3600),
        },
      },
    }
  }

  const service: Service = {
    remoteConfig: { fiatConnectCashInEnabled: 'true', fiatConnectCashOutEnabled: 'true' },
    routes: {
      'GET /api/getFiatConnectProviders': ({ origin }) => ({
        providers: providers.map(({ id, name, apiKey, kycSchema }) => ({
          id,
          providerName: name,
          imageUrl: `${origin}/providers/logos/${name.split(' ')[0]}`,
          iconUrl: `${origin}/providers/icons/${name[0]}`,
          baseUrl: `${origin}/fiatconnect/${id}`,
          apiKey,
          websiteUrl: `${origin}/about/${id}`,
          termsAndConditionsUrl: `${origin}/about/${id}-terms`,
          privacyPolicyUrl: `${origin}/about/${id}-privacy`,
          isNew: { in: !kycSchema, out: false },
        })),
      }),
      'GET /api/getQuotes': ({ query }) => {
        // Quotes that nobody used would otherwise pile up in the saved state. A Map allows
        // deleting entries while it is being looped over.
        for (const [id, { expiresAt }] of quotes) if (expiresAt < Date.now()) quotes.delete(id)
        // Without a `providers` parameter the list is empty, and so is the answer.
        const asked = query.get('providers')?.split(',') ?? []
        return {
          quotes: providers
            .filter(({ id }) => asked.includes(id))
            .map((provider) => {
              const val = answer(provider, Object.fromEntries(query))
              return { id: provider.id, ok: !('error' in val), val }
            }),
        }
      },
      'POST /test/quoteLifetime': ({ json }) => {
        const { address, seconds } = json<{ address: string; seconds?: number | string }>()
        // A form sends the seconds as text, so "30" becomes 30000 ms; leaving them out brings back
        // the default. Quotes already given keep their expiry.
        lifetimes.set(address.toLowerCase(), seconds === undefined ? LIFETIME : +seconds * 1000)
        return { message: 'That holds for the next quotes.' }
      },
    },
  }
  return { ...service, quotes }
}
