// What several screens and workflows make of a chosen quote.

import type { QuoteParams, TransferParams } from 'src/fiatconnect/routes'
import { fiatAccountUsed } from 'src/fiatconnect/slice'
import type { ChosenQuote } from 'src/fiatconnect/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { Visit } from 'src/navigator/visits'

/** Opens the list of all offers for the quote's amount. A workflow has its visit do so. */
export const chooseAgain = (quote: ChosenQuote, open: Visit['goOn'] = navigate) =>
  open(Screens.SelectProvider, {
    flow: quote.flow,
    tokenId: quote.getTokenId(),
    amount: { crypto: Number(quote.getCryptoAmount()), fiat: Number(quote.getFiatAmount()) },
  })

/** The properties of the events about linking an account. */
export const linkProperties = ({ flow, quote }: QuoteParams) => ({
  flow,
  provider: quote.getProviderId(),
  fiatAccountSchema: quote.getFiatAccountSchema(),
})

/** The action that opens the short way back to this account. */
export const usedWith = (
  quote: ChosenQuote,
  account: { fiatAccountId: string; fiatAccountType: string }
) =>
  fiatAccountUsed({
    providerId: quote.getProviderId(),
    fiatAccountId: account.fiatAccountId,
    fiatAccountType: account.fiatAccountType,
    fiatAccountSchema: quote.getFiatAccountSchema(),
    flow: quote.flow,
    cryptoType: quote.getCryptoCurrency(),
    fiatType: quote.getFiatType(),
  })

/** The properties of the events about the review and the transfer. */
export const transferProperties = ({ flow, normalizedQuote }: TransferParams) => ({
  flow,
  provider: normalizedQuote.getProviderId(),
})
