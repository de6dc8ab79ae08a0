import { useEffect, useEffectEvent } from 'react'
import { useTranslation } from 'react-i18next'
import { showToast } from 'src/alert/actions'
import { hideAlert } from 'src/alert/slice'
import { refreshAllBalances } from 'src/home/actions'
import { localCurrencyExchangeRateErrorSelector } from 'src/localCurrency/selectors'
import { useMultichainFeatures } from 'src/statsig/hooks'
import { useDispatch, useSelector } from 'src/store/hooks'
import { useTokensInfoUnavailable } from 'src/tokens/hooks'
import { tokenFetchErrorSelector } from 'src/tokens/selectors'

/** Tells the user when the balances can't be brought up to date, and offers to try again. */
export function useErrorMessageWithRefresh() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isTotalUnknown = useTokensInfoUnavailable(useMultichainFeatures().showBalances)
  const hasTokenFetchFailed = useSelector(tokenFetchErrorSelector)
  const hasRateFetchFailed = useSelector(localCurrencyExchangeRateErrorSelector)
  const isOutOfSync = isTotalUnknown && (hasTokenFetchFailed || hasRateFetchFailed)

  // A new language is no reason to take another alert away.
  const tell = useEffectEvent((isOutOfSync: boolean) => {
    dispatch(
      isOutOfSync
        ? showToast(
            t('outOfSyncBanner.message'),
            t('outOfSyncBanner.button'),
            refreshAllBalances(),
            t('outOfSyncBanner.title')
          )
        : hideAlert()
    )
  })
  useEffect(() => tell(isOutOfSync), [isOutOfSync])
}
