import { usedWith } from 'src/fiatconnect/chosenQuote'
import { getFiatConnectClient } from 'src/fiatconnect/clients'
import { SCREEN_CHANGE_TIME } from 'src/fiatconnect/consts'
import type { ChosenQuote, FiatAccount, FiatConnectProviderInfo } from 'src/fiatconnect/types'
import { Screens } from 'src/navigator/Screens'
import type { Visit } from 'src/navigator/visits'
import { call, delay, put } from 'typed-redux-saga'

/** All that the user has linked at a provider. */
export function* fetchFiatAccountsSaga(provider: FiatConnectProviderInfo | undefined) {
  if (!provider) throw new Error('Could not find provider')
  const client = yield* call(getFiatConnectClient, provider.id, provider.baseUrl, provider.apiKey)
  return Object.values(yield* call(() => client.getFiatAccounts()))
    .flat()
    .map((account): FiatAccount => ({ ...account, providerId: provider.id }))
}

/** The first account of this type and schema; with an id, only that one. */
export function* _getFiatAccount(
  provider: FiatConnectProviderInfo | undefined,
  wanted: { fiatAccountType: string; fiatAccountSchema: string; fiatAccountId?: string }
) {
  return (yield* call(fetchFiatAccountsSaga, provider)).find(
    ({ fiatAccountType, fiatAccountSchema, fiatAccountId }) =>
      fiatAccountType === wanted.fiatAccountType &&
      fiatAccountSchema === wanted.fiatAccountSchema &&
      fiatAccountId === (wanted.fiatAccountId ?? fiatAccountId)
  )
}

/** Opens what is still to do for a quote: link an account, wait for the identity's approval, or review. */
export function* _checkFiatAccountAndNavigate(
  visit: Visit,
  {
    quote,
    isKycRequired,
    isKycApproved,
  }: { quote: ChosenQuote; isKycRequired: boolean; isKycApproved: boolean }
) {
  const { flow } = quote
  const fiatAccount = yield* call(_getFiatAccount, quote.getProviderInfo(), {
    fiatAccountType: quote.getFiatAccountType(),
    fiatAccountSchema: quote.getFiatAccountSchema(),
  })
  if (!fiatAccount && isKycRequired) {
    visit.goOn(Screens.KycLanding, { quote, flow, step: 'two' })
    return
  }
  if (!fiatAccount) {
    visit.goOn(Screens.FiatConnectLinkAccount, { quote, flow })
  } else {
    yield* put(usedWith(quote, fiatAccount))
    if (isKycRequired && !isKycApproved) visit.goOn(Screens.KycPending, { flow, quote })
    else visit.goOn(Screens.FiatConnectReview, { flow, normalizedQuote: quote, fiatAccount })
  }
  yield* delay(SCREEN_CHANGE_TIME)
}
