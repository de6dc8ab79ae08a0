// The three ways to a quote's review: it is chosen from the list, fetched again, or found for an
// account that was used before.

import { KycStatus } from 'src/account/types'
import { showErrorOrFallback } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { FETCH_TIMEOUT_DURATION } from 'src/config'
import { chooseAgain } from 'src/fiatconnect/chosenQuote'
import { TAG } from 'src/fiatconnect/consts'
import {
  _checkFiatAccountAndNavigate,
  _getFiatAccount,
  fetchFiatAccountsSaga,
  findProvider,
} from 'src/fiatconnect/fiatAccountsSaga'
import { readKycStatus, showKycStatus, submitKyc } from 'src/fiatconnect/kycSaga'
import { _getQuotes } from 'src/fiatconnect/quotesSaga'
import { fiatConnectProvidersSelector } from 'src/fiatconnect/selectors'
import {
  type attemptReturnUserFlow,
  attemptReturnUserFlowCompleted,
  type QuoteSearch,
  type refetchQuote,
  refetchQuoteCompleted,
  refetchQuoteFailed,
  type selectFiatConnectQuote,
  selectFiatConnectQuoteCompleted,
} from 'src/fiatconnect/slice'
import { type ChosenQuote, type FiatAccount, FiatConnectKycStatus } from 'src/fiatconnect/types'
import { normalizeFiatConnectQuotes } from 'src/fiatExchanges/quotes/normalizeQuotes'
import { Screens } from 'src/navigator/Screens'
import type { Visit } from 'src/navigator/visits'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import type { StoreState } from 'src/store/StoreState'
import { waitFor } from 'src/store/waitFor'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { withTimeout } from 'src/utils/waiting'
import { call, put, select } from 'typed-redux-saga'

const { KycNotCreated, KycApproved, KycDenied, KycExpired } = FiatConnectKycStatus

export function* handleSelectFiatConnectQuote(
  { payload: { quote } }: ReturnType<typeof selectFiatConnectQuote>,
  visit: Visit
) {
  try {
    yield* call(takeUp, quote, visit)
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.debug(
      TAG,
      `handleSelectFiatConnectQuote* Error while attempting to handle quote selection for provider ${quote.getProviderId()}`,
      error
    )
    yield* put(showErrorOrFallback(error, ErrorMessages.PROVIDER_FETCH_FAILED))
    chooseAgain(quote, visit.goOn)
  }
  yield* put(selectFiatConnectQuoteCompleted())
}

function* takeUp(quote: ChosenQuote, visit: Visit) {
  const kycSchema = quote.getKycSchema()
  const kyc = kycSchema && (yield* call(readKycStatus, quote, kycSchema))
  if (kyc?.status === KycDenied || kyc?.status === KycExpired) {
    return showKycStatus(visit.goOn, kyc.status, quote)
  }
  if (kycSchema && kyc?.status === KycNotCreated) {
    const { persona: personaKycStatus } = kyc
    if (personaKycStatus !== KycStatus.Approved && personaKycStatus !== KycStatus.Completed) {
      return visit.goOn(Screens.KycLanding, {
        flow: quote.flow,
        quote,
        personaKycStatus,
        step: 'one',
      })
    }
    yield* call(submitKyc, quote, kycSchema)
  }
  const isKycApproved = kyc?.status === KycApproved
  yield* call(
    _checkFiatAccountAndNavigate,
    { quote, isKycRequired: !!kycSchema, isKycApproved },
    visit
  )
}

export const _selectQuoteMatchingFiatAccount = ({
  normalizedQuotes,
  fiatAccount: { fiatAccountType, fiatAccountSchema },
}: {
  normalizedQuotes: ChosenQuote[]
  fiatAccount: FiatAccount
}) =>
  normalizedQuotes.find(
    (quote) =>
      quote.getFiatAccountType() === fiatAccountType &&
      quote.getFiatAccountSchema() === fiatAccountSchema
  )

export function* _selectQuoteAndFiatAccount({
  normalizedQuotes,
  providerId,
}: {
  normalizedQuotes: ChosenQuote[]
  providerId: string
}) {
  const { baseUrl, apiKey } = findProvider(yield* select(fiatConnectProvidersSelector), providerId)
  for (const fiatAccount of yield* call(fetchFiatAccountsSaga, providerId, baseUrl, apiKey)) {
    const normalizedQuote = _selectQuoteMatchingFiatAccount({ normalizedQuotes, fiatAccount })
    if (normalizedQuote) return { normalizedQuote, selectedFiatAccount: fiatAccount }
  }
  throw new Error('Could not find a fiat account matching any provided quote')
}

/** One provider's quote for the given account, or else for the first of the user's that suits any. */
export function* _getSpecificQuote({
  providerId,
  tokenId,
  fiatAccount,
  ...search
}: QuoteSearch & { providerId: string; tokenId: string; fiatAccount?: FiatAccount }) {
  const responses = yield* call(_getQuotes, { ...search, providerIds: [providerId] })
  const normalizedQuotes = normalizeFiatConnectQuotes(search.flow, responses, tokenId)
  if (!fiatAccount) {
    return yield* call(_selectQuoteAndFiatAccount, { normalizedQuotes, providerId })
  }
  const normalizedQuote = _selectQuoteMatchingFiatAccount({ normalizedQuotes, fiatAccount })
  if (!normalizedQuote) throw new Error('Could not find quote')
  return { normalizedQuote, selectedFiatAccount: fiatAccount }
}

/** The push message may have started the app, and a quote for another country suits no linked account. */
function* awaitLocation() {
  const whereabouts = (state: StoreState) => {
    const { countryCodeAlpha2, ipAddress } = userLocationDataSelector(state)
    return countryCodeAlpha2 ?? ipAddress
  }
  yield* call(withTimeout(FETCH_TIMEOUT_DURATION, waitFor, whereabouts))
}

export function* handleRefetchQuote({ payload }: ReturnType<typeof refetchQuote>, visit: Visit) {
  const { cryptoType, cryptoAmount, fiatAmount, ...rest } = payload
  try {
    if (!payload.fiatAccount) yield* call(awaitLocation)
    const { normalizedQuote, selectedFiatAccount } = yield* call(_getSpecificQuote, {
      ...rest,
      digitalAsset: cryptoType,
      cryptoAmount: Number(cryptoAmount),
      fiatAmount: Number(fiatAmount),
    })
    yield* put(refetchQuoteCompleted())
    visit.goOnAlsoBehind(Screens.FiatConnectReview, {
      flow: rest.flow,
      normalizedQuote,
      fiatAccount: selectedFiatAccount,
      shouldRefetchQuote: false,
    })
  } catch (error) {
    Logger.debug(TAG, 'handleRefetchQuote: could not refetch quote', ensureError(error))
    yield* put(refetchQuoteFailed({ error: 'could not refetch quote' }))
    // The review shows the failure itself; the screen that a push message has opened has nothing else to show.
    if (!payload.fiatAccount) yield* call(visit.goHome)
  }
}

export function* handleAttemptReturnUserFlow(
  { payload }: ReturnType<typeof attemptReturnUserFlow>,
  visit: Visit
) {
  const { flow, tokenId, amount, providerId } = payload
  try {
    const fiatConnectProviders = yield* select(fiatConnectProvidersSelector)
    const fiatAccount = yield* call(_getFiatAccount, { ...payload, fiatConnectProviders })
    if (!fiatAccount) throw new Error('Could not find fiat account')
    const { normalizedQuote } = yield* call(_getSpecificQuote, {
      digitalAsset: payload.selectedCrypto,
      cryptoAmount: amount.crypto,
      fiatAmount: amount.fiat,
      flow,
      providerId,
      fiatAccount,
      tokenId,
    })
    const kycSchema = normalizedQuote.getKycSchema()
    const kyc = kycSchema && (yield* call(readKycStatus, normalizedQuote, kycSchema))
    if (kyc?.status === KycNotCreated) throw new Error('KYC not created')
    if (kyc && kyc.status !== KycApproved) showKycStatus(visit.goOn, kyc.status, normalizedQuote)
    else visit.goOn(Screens.FiatConnectReview, { flow, normalizedQuote, fiatAccount })
  } catch (error) {
    Logger.debug(
      TAG,
      'Failed to use previous fiatAccount to take user directly to Review Screen',
      ensureError(error)
    )
    visit.goOn(Screens.SelectProvider, { flow, tokenId, amount })
  }
  yield* put(attemptReturnUserFlowCompleted())
}
