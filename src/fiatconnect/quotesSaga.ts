import { cancellable } from 'src/api/cancellable'
import {
  fiatConnectCashInEnabledSelector,
  fiatConnectCashOutEnabledSelector,
} from 'src/app/selectors'
import { fetchQuotes, getFiatConnectProviders } from 'src/fiatconnect/api'
import { TAG } from 'src/fiatconnect/consts'
import { fiatConnectProvidersSelector } from 'src/fiatconnect/selectors'
import {
  fetchFiatConnectProviders,
  fetchFiatConnectProvidersCompleted,
  fetchFiatConnectProvidersFailed,
  type fetchFiatConnectQuotes,
  fetchFiatConnectQuotesCompleted,
  fetchFiatConnectQuotesFailed,
  type QuoteSearch,
} from 'src/fiatconnect/slice'
import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, select, take } from 'typed-redux-saga'

export function* handleFetchFiatConnectProviders() {
  try {
    const address = yield* select(walletAddressSelector)
    if (!address) throw new Error('Cannot fetch fiatconnect providers without an account')
    const providers = yield* call(getFiatConnectProviders, address)
    yield* put(fetchFiatConnectProvidersCompleted({ providers }))
  } catch (error) {
    Logger.error(TAG, 'Error in *handleFetchFiatConnectProviders ', ensureError(error))
    yield* put(fetchFiatConnectProvidersFailed())
  }
}

/** The stored providers; fetched first when they never were. */
function* getProviders() {
  if (!(yield* select(fiatConnectProvidersSelector))) {
    yield* put(fetchFiatConnectProviders())
    yield* take([fetchFiatConnectProvidersCompleted, fetchFiatConnectProvidersFailed])
  }
  const providers = yield* select(fiatConnectProvidersSelector)
  if (!providers) throw new Error('Error fetching fiatconnect providers')
  return providers
}

export function* _getQuotes({ providerIds, ...search }: QuoteSearch) {
  const providers = yield* call(getProviders)
  const address = yield* select(walletAddressSelector)
  if (!address) throw new Error('Cannot fetch quotes without an address')
  const request = {
    ...search,
    address,
    fiatConnectProviders: providers.filter(({ id }) => !providerIds || providerIds.includes(id)),
    localCurrency: yield* select(getLocalCurrencyCode),
    country: (yield* select(userLocationDataSelector)).countryCodeAlpha2 || 'US',
    fiatConnectCashInEnabled: yield* select(fiatConnectCashInEnabledSelector),
    fiatConnectCashOutEnabled: yield* select(fiatConnectCashOutEnabledSelector),
  }
  return yield* cancellable((signal) => fetchQuotes({ ...request, signal }))
}

export function* handleFetchFiatConnectQuotes({
  payload,
}: ReturnType<typeof fetchFiatConnectQuotes>) {
  try {
    yield* put(fetchFiatConnectQuotesCompleted({ quotes: yield* call(_getQuotes, payload) }))
  } catch (thrown) {
    const error = 'Could not fetch fiatconnect quotes'
    Logger.error(TAG, error, ensureError(thrown))
    yield* put(fetchFiatConnectQuotesFailed({ error }))
  }
}
