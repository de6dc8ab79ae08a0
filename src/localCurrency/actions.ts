import { createAction } from '@reduxjs/toolkit'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'

/** @param isRenewal nobody has asked for it */
export const fetchCurrentRate = createAction(
  'LOCAL_CURRENCY/FETCH_CURRENT_RATE',
  (isRenewal = false) => ({ payload: { isRenewal } })
)

export const fetchCurrentRateSuccess = createAction(
  'LOCAL_CURRENCY/FETCH_CURRENT_RATE_SUCCESS',
  (currencyCode: LocalCurrencyCode, usdToLocalRate: string, now: number) => ({
    payload: { currencyCode, usdToLocalRate, now },
  })
)

export const fetchCurrentRateFailure = createAction('LOCAL_CURRENCY/FETCH_CURRENT_RATE_FAILURE')

export const selectPreferredCurrency = createAction(
  'LOCAL_CURRENCY/SELECT_PREFERRED_CURRENCY',
  (currencyCode: LocalCurrencyCode) => ({ payload: { currencyCode } })
)
