import { usedWith } from 'src/fiatconnect/chosenQuote'
import { getFiatConnectClient } from 'src/fiatconnect/clients'
import { SCREEN_CHANGE_TIME } from 'src/fiatconnect/consts'
import type { ChosenQuote, FiatAccount, FiatConnectProviderInfo } from 'src/fiatconnect/types'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { call, delay, put } from 'typed-redux-saga'

/** All that the user has linked at a provider. */
export async function fetchFiatAccounts(
  provider: FiatConnectProviderInfo | undefined
): Promise<FiatAccount[]> {
  if (!provider) throw new Error('Could not find provider')
  const client = await getFiatConnectClient(provider.id, provider.baseUrl, provider.apiKey)
  return Object.values(await client.getFiatAccounts())
    .flat()
    .map((account) => ({ ...account, providerId: provider.id }))
}

export const suits = (account: FiatAccount, quote: ChosenQuote) =>
  account.fiatAccountType === quote.getFiatAccountType() &&
  account.fiatAccountSchema === quote.getFiatAccountSchema()

/** Opens what is still to do for a quote: link an account, wait for the identity's approval, or review. */
export function* _checkFiatAccountAndNavigate({
  quote,
  isKycRequired,
  isKycApproved,
}: {
  quote: ChosenQuote
  isKycRequired: boolean
  isKycApproved: boolean
}) {
  const { flow } = quote
  const accounts = yield* call(fetchFiatAccounts, quote.getProviderInfo())
  const fiatAccount = accounts.find((account) => suits(account, quote))
  if (!fiatAccount && isKycRequired) {
    navigate(Screens.KycLanding, { quote, flow, step: 'two' })
    return
  }
  if (!fiatAccount) {
    navigate(Screens.FiatConnectLinkAccount, { quote, flow })
  } else {
    yield* put(usedWith(quote, fiatAccount))
    if (isKycRequired && !isKycApproved) navigate(Screens.KycPending, { flow, quote })
    else navigate(Screens.FiatConnectReview, { flow, normalizedQuote: quote, fiatAccount })
  }
  yield* delay(SCREEN_CHANGE_TIME)
}
