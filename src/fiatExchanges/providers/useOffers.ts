import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { coinbasePayEnabledSelector } from 'src/app/selectors'
import {
  fetchCoinbasePayAppId,
  fetchExchanges,
  fetchLegacyMobileMoneyProviders,
  fetchProviders,
} from 'src/fiatExchanges/api'
import { useFiatConnectQuotes } from 'src/fiatExchanges/providers/useFiatConnectQuotes'
import { normalizeQuotes } from 'src/fiatExchanges/quotes/normalizeQuotes'
import { CICOFlow, PaymentMethod } from 'src/fiatExchanges/types'
import {
  filterLegacyMobileMoneyProviders,
  filterProvidersByPaymentMethod,
  getProviderSelectionAnalyticsData,
} from 'src/fiatExchanges/utils'
import { getLocalCurrencyCode, usdToLocalCurrencyRateSelector } from 'src/localCurrency/selectors'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { useDispatch, useSelector } from 'src/store/hooks'
import { useKnownToken } from 'src/tokens/hooks'
import { Logger } from 'src/utils/Logger'
import { useAsync } from 'src/utils/useAsync'
import { currentAccountSelector } from 'src/web3/selectors'

const TAG = 'SelectProviderScreen'

/** Gathers every way to buy or sell an amount. A source that fails leaves the others standing. */
export function useOffers({ flow, tokenId, amount }: StackParamList[Screens.SelectProvider]) {
  const dispatch = useDispatch()
  const token = useKnownToken(tokenId)
  const userLocation = useSelector(userLocationDataSelector)
  const walletAddress = useSelector(currentAccountSelector)
  const fiatCurrency = useSelector(getLocalCurrencyCode)
  const usdToLocalRate = useSelector(usdToLocalCurrencyRateSelector)
  const isCoinbasePayEnabled = useSelector(coinbasePayEnabledSelector)
  const country = userLocation.countryCodeAlpha2
  const isCashIn = flow === CICOFlow.CashIn

  const appIdSearch = useAsync(fetchCoinbasePayAppId, [])
  const appId = appIdSearch.result
  const fiatConnect = useFiatConnectQuotes(flow, token.symbol, amount)
  const exchangeSearch = useAsync(() => fetchExchanges(country, tokenId), [country, tokenId], {
    onError: () => Logger.error(TAG, 'error fetching exchanges, displaying an empty array'),
  })
  const providerSearch = useAsync(
    () => {
      if (!walletAddress) {
        Logger.error(TAG, 'No account set')
        return undefined
      }
      return fetchProviders({
        userLocation,
        walletAddress,
        fiatCurrency,
        digitalAsset: token.symbol.toUpperCase(),
        fiatAmount: amount.fiat,
        digitalAssetAmount: amount.crypto,
        txType: isCashIn ? 'buy' : 'sell',
        networkId: token.networkId,
      })
    },
    [flow, tokenId, amount.fiat, amount.crypto, fiatCurrency, country],
    { onError: () => dispatch(showError(ErrorMessages.PROVIDER_FETCH_FAILED)) }
  )
  const legacySearch = useAsync(fetchLegacyMobileMoneyProviders, [], {
    onError: (error) => Logger.warn(TAG, 'Failed to fetch the local shops', error),
  })

  const searches = [fiatConnect, exchangeSearch, providerSearch, legacySearch, appIdSearch]
  const tryAgain = () => {
    for (const search of searches) search.execute()
  }
  const isFailed = !!(fiatConnect.error || exchangeSearch.error || providerSearch.error)
  useReconnection(
    searches.some(({ error }) => error),
    tryAgain
  )

  const providers = providerSearch.result
  const exchanges = exchangeSearch.result ?? []
  const quotes = normalizeQuotes(flow, fiatConnect.responses, providers, tokenId, token.symbol)
  const legacyProviders = filterLegacyMobileMoneyProviders(
    legacySearch.result,
    flow,
    country,
    tokenId
  )
  const coinbaseProvider = filterProvidersByPaymentMethod(PaymentMethod.Coinbase, providers)
  const coinbasePay =
    isCashIn && isCoinbasePayEnabled && appId && coinbaseProvider && !coinbaseProvider.restricted
      ? { appId, coinbaseProvider }
      : undefined

  return {
    isLoading: [fiatConnect, exchangeSearch, providerSearch, legacySearch].some(
      ({ loading }) => loading
    ),
    isFailed,
    tryAgain,
    quotes,
    legacyProviders,
    coinbasePay,
    exchanges,
    analyticsData: getProviderSelectionAnalyticsData({
      normalizedQuotes: quotes,
      legacyMobileMoneyProviders: legacyProviders,
      usdToLocalRate,
      tokenInfo: token,
      centralizedExchanges: exchanges,
      coinbasePayAvailable: !!coinbasePay,
      transferCryptoAmount: amount.crypto,
      cryptoType: token.symbol,
    }),
  }
}
