import BigNumber from 'bignumber.js'
import type { FiatConnectQuoteResponse } from 'src/fiatconnect/types'
import { ExternalQuote } from 'src/fiatExchanges/quotes/ExternalQuote'
import { FiatConnectQuote } from 'src/fiatExchanges/quotes/FiatConnectQuote'
import type { NormalizedQuote } from 'src/fiatExchanges/quotes/NormalizedQuote'
import type { CICOFlow, ExternalProvider, RawQuote } from 'src/fiatExchanges/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

const TAG = 'NormalizeQuotes'

/** The quote that gives most comes first; those without an amount come last. */
export const quotesByReceiveAmountComparator = (a: NormalizedQuote, b: NormalizedQuote) =>
  new BigNumber(b.getReceiveAmount() ?? -1).comparedTo(a.getReceiveAmount() ?? -1) ?? 0

function unlessRefused<Quote>(make: () => Quote[]): Quote[] {
  try {
    return make()
  } catch (error) {
    Logger.warn(TAG, ensureError(error).message)
    return []
  }
}

function quotesOf(provider: ExternalProvider, digitalAsset: string): RawQuote[] {
  const { quote, paymentMethods, restricted, unavailable } = provider
  if (!Array.isArray(quote)) return quote ? [quote] : []
  if (quote.length || restricted || unavailable) return quote
  return paymentMethods.map((paymentMethod) => ({ digitalAsset, paymentMethod }))
}

export function normalizeExternalProviders({
  flow,
  input,
  tokenId,
  tokenSymbol,
}: {
  flow: CICOFlow
  input: ExternalProvider[]
  tokenId: string
  tokenSymbol: string
}): NormalizedQuote[] {
  return input.flatMap((provider) =>
    unlessRefused(() =>
      quotesOf(provider, tokenSymbol).map(
        (quote) => new ExternalQuote({ quote, provider, flow, tokenId })
      )
    )
  )
}

/** A quote for each type of account in each answer, as far as the app can serve it. */
export const normalizeFiatConnectQuotes = (
  flow: CICOFlow,
  responses: FiatConnectQuoteResponse[],
  tokenId: string
) =>
  responses.flatMap((quote) => {
    if (!quote.ok) {
      Logger.warn(TAG, `Error with quote for ${quote.provider.id}. ${quote.error}`)
      return []
    }
    return Object.keys(quote.fiatAccount).flatMap((fiatAccountType) =>
      unlessRefused(() => [new FiatConnectQuote({ quote, fiatAccountType, flow, tokenId })])
    )
  })

/** The offers that can be used, the best first. */
export const normalizeQuotes = (
  flow: CICOFlow,
  fiatConnectQuotes: FiatConnectQuoteResponse[] | undefined,
  externalProviders: ExternalProvider[] | undefined,
  tokenId: string,
  tokenSymbol: string
): NormalizedQuote[] =>
  [
    ...normalizeFiatConnectQuotes(flow, fiatConnectQuotes ?? [], tokenId),
    ...normalizeExternalProviders({ flow, input: externalProviders ?? [], tokenId, tokenSymbol }),
  ].sort(quotesByReceiveAmountComparator)
