/*
 * Reads connectivity and location from the store. Whether the country is sanctioned is not stored
 * but looked up from its code.
 */
import { createSelector } from '@reduxjs/toolkit'
import type { StoreState } from 'src/store/StoreState'
import { getCountryFeatures } from 'src/utils/countryFeatures'

export const isAppConnected = (state: StoreState) => state.networkInfo.connected

export const hasBeenConnectedSelector = (state: StoreState) => state.networkInfo.hasBeenConnected

export const userLocationDataSelector = (state: StoreState) => state.networkInfo.userLocationData

/**
 * Worked out again only when the location object is replaced. The code may be null, as before the
 * first answer.
 */
export const userInSanctionedCountrySelector = createSelector(
  userLocationDataSelector,
  ({ countryCodeAlpha2 }) => getCountryFeatures(countryCodeAlpha2).SANCTIONED_COUNTRY
)
