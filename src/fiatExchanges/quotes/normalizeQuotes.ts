import BigNumber from 'bignumber.js'
import { ExternalQuote } from 'src/fiatExchanges/quotes/ExternalQuote'
import type { NormalizedQuote } from 'src/fiatExchanges/quotes/NormalizedQuote'
import type { CICOFlow, ExternalProvider, RawQuote } from 'src/fiatExchanges/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

const TAG = 'NormalizeQuotes'

/** The quote that gives most comes first; those without an amount come last. */
export const quotesByReceiveAmountComparator = (a: NormalizedQuote, b: NormalizedQuote) =>
  new BigNumber(b.getReceiveAmount() ?? -1).comparedTo(a.getReceiveAmount() ?? -1) ?? 0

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
  return input.flatMap((provider) => {
    try {
      return quotesOf(provider, tokenSymbol).map(
        (quote) => new ExternalQuote({ quote, provider, flow, tokenId })
      )
    } catch (error) {
      Logger.warn(TAG, ensureError(error).message)
      return []
    }
  })
}

/** The offers that can be used, the best first. */
export const normalizeQuotes = (
  flow: CICOFlow,
  externalProviders: ExternalProvider[] | undefined,
  tokenId: string,
  tokenSymbol: string
) =>
  normalizeExternalProviders({ flow, input: externalProviders ?? [], tokenId, tokenSymbol }).sort(
    quotesByReceiveAmountComparator
  )
