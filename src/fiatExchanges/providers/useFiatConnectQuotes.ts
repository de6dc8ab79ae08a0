import { useNavigation } from '@react-navigation/native'
import { useCallback, useEffect, useRef } from 'react'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { FETCH_FIATCONNECT_QUOTES } from 'src/config'
import {
  fiatConnectQuotesErrorSelector,
  fiatConnectQuotesLoadingSelector,
  fiatConnectQuotesSelector,
  selectFiatConnectQuoteLoadingSelector,
} from 'src/fiatconnect/selectors'
import { fetchFiatConnectQuotes } from 'src/fiatconnect/slice'
import type { CICOFlow, CicoAmount } from 'src/fiatExchanges/types'
import { useDispatch, useSelector } from 'src/store/hooks'

/** The FiatConnect providers' answers. It is also loading while the chosen one is being taken up. */
export function useFiatConnectQuotes(flow: CICOFlow, digitalAsset: string, amount: CicoAmount) {
  const { crypto: cryptoAmount, fiat: fiatAmount } = amount
  const dispatch = useDispatch()
  const navigation = useNavigation()
  const responses = useSelector(fiatConnectQuotesSelector)
  const isSearching = useSelector(fiatConnectQuotesLoadingSelector)
  const isTakingUp = useSelector(selectFiatConnectQuoteLoadingSelector)
  const error = useSelector(fiatConnectQuotesErrorSelector)

  const execute = useCallback(() => {
    if (FETCH_FIATCONNECT_QUOTES) {
      dispatch(fetchFiatConnectQuotes({ flow, digitalAsset, cryptoAmount, fiatAmount }))
    }
  }, [dispatch, flow, digitalAsset, cryptoAmount, fiatAmount])
  useEffect(execute, [execute])

  // An error that is there at the start is that of an earlier visit; the review tells its own.
  const knownError = useRef(error)
  useEffect(() => {
    const isOwn = error && !knownError.current && navigation.isFocused()
    if (isOwn) dispatch(showError(ErrorMessages.PROVIDER_FETCH_FAILED))
    knownError.current = error
  }, [dispatch, navigation, error])

  return { responses, loading: isSearching || isTakingUp, error, execute }
}
