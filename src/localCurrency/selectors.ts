import { createSelector } from '@reduxjs/toolkit'
import { e164NumberSelector } from 'src/account/selectors'
import { isE2EEnv } from 'src/config'
import {
  LOCAL_CURRENCY_CODES,
  LocalCurrencyCode,
  LocalCurrencySymbol,
} from 'src/localCurrency/consts'
import { countryCurrencies } from 'src/localCurrency/countryCurrencies'
import { deviceRegions } from 'src/platform/deviceLocales'
import type { StoreState } from 'src/store/StoreState'
import { regionOfE164Number } from 'src/utils/callingCodes'

/** The currency of the user's phone number; without one, the first of the device's that the app knows. */
export const getDefaultLocalCurrencyCode = createSelector(
  [e164NumberSelector],
  (phoneNumber): LocalCurrencyCode => {
    const codes = phoneNumber
      ? countryCurrencies(regionOfE164Number(phoneNumber))
      : deviceCurrencies()
    return codes.find(isSupported) ?? LocalCurrencyCode.USD
  }
)

const isSupported = (code: string): code is LocalCurrencyCode =>
  (LOCAL_CURRENCY_CODES as string[]).includes(code)

function deviceCurrencies(): string[] {
  if (isE2EEnv) return [LocalCurrencyCode.USD]
  // Browsers tell the country only.
  return deviceRegions().flatMap(
    ({ currencyCode, regionCode }) => currencyCode ?? countryCurrencies(regionCode)
  )
}

/** The currency of every amount on screen. */
export const getLocalCurrencyCode = (state: StoreState): LocalCurrencyCode =>
  state.localCurrency.preferredCurrencyCode ?? getDefaultLocalCurrencyCode(state)

export const getLocalCurrencySymbol = (state: StoreState): string =>
  LocalCurrencySymbol[getLocalCurrencyCode(state)]

/** Null until the rate of the current currency is there. */
export const usdToLocalCurrencyRateSelector = (state: StoreState): string | null => {
  const { fetchedCurrencyCode, usdToLocalRate } = state.localCurrency
  return fetchedCurrencyCode === getLocalCurrencyCode(state) ? usdToLocalRate : null
}

export const localCurrencyExchangeRateErrorSelector = (state: StoreState) =>
  state.localCurrency.error
