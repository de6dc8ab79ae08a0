import { usedWith } from 'src/fiatconnect/chosenQuote'
import { getFiatConnectClient } from 'src/fiatconnect/clients'
import { SCREEN_CHANGE_TIME } from 'src/fiatconnect/consts'
import type { ChosenQuote, FiatAccount, FiatConnectProviderInfo } from 'src/fiatconnect/types'
import { Screens } from 'src/navigator/Screens'
import type { Visit } from 'src/navigator/visits'
import { call, delay, put } from 'typed-redux-saga'

/** All that the user has linked at a provider. */
export function* fetchFiatAccountsSaga(providerId: string, baseUrl: string, apiKey?: string) {
  const client = yield* call(getFiatConnectClient, providerId, baseUrl, apiKey)
  return Object.values(yield* call(() => client.getFiatAccounts()))
    .flat()
    .map((account): FiatAccount => ({ ...account, providerId }))
}

export function findProvider(providers: FiatConnectProviderInfo[] | null, providerId: string) {
  const provider = providers?.find(({ id }) => id === providerId)
  if (!provider) throw new Error('Could not find provider')
  return provider
}

interface WantedAccount {
  fiatConnectProviders: FiatConnectProviderInfo[] | null
  providerId: string
  fiatAccountId?: string
  fiatAccountType?: string
  fiatAccountSchema?: string
}

/** The first account at the provider that is as wanted. */
export function* _getFiatAccount({
  fiatConnectProviders,
  providerId,
  fiatAccountId,
  fiatAccountType,
  fiatAccountSchema,
}: WantedAccount) {
  const { baseUrl, apiKey } = findProvider(fiatConnectProviders, providerId)
  const accounts = yield* call(fetchFiatAccountsSaga, providerId, baseUrl, apiKey)
  const account = accounts.find(
    (each) =>
      each.fiatAccountType === (fiatAccountType ?? each.fiatAccountType) &&
      each.fiatAccountSchema === (fiatAccountSchema ?? each.fiatAccountSchema) &&
      each.fiatAccountId === (fiatAccountId ?? each.fiatAccountId)
  )
  return account ?? null
}

/** Opens what is still to do for a quote: link an account, wait for the identity's approval, or review. */
export function* _checkFiatAccountAndNavigate(
  {
    quote,
    isKycRequired,
    isKycApproved,
  }: { quote: ChosenQuote; isKycRequired: boolean; isKycApproved: boolean },
  visit: Visit
) {
  const { flow } = quote
  const fiatAccount = yield* call(_getFiatAccount, {
    fiatConnectProviders: [quote.getProviderInfo()],
    providerId: quote.getProviderId(),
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
