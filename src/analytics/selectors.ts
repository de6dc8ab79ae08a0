import { createSelector } from '@reduxjs/toolkit'
import { backupCompletedSelector, pincodeTypeSelector } from 'src/account/selectors'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import { currentLanguageSelector } from 'src/i18n/selectors'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import { appInfo } from 'src/platform/appInfo'
import { knownUniqueId } from 'src/platform/deviceInfo'
import { deviceLanguage } from 'src/platform/deviceLocales'
import type { StoreState } from 'src/store/StoreState'
import type { NetworkId } from 'src/transactions/types'
import { rawWalletAddressSelector } from 'src/web3/selectors'

/**
 * The user's analytics profile. What it says of tokens has keys that follow from the networks and the
 * tokens themselves.
 */
export interface UserTraits {
  accountAddress: string | null
  walletAddress: string | undefined
  [trait: string]: string | number | boolean | null | undefined
}

/**
 * Computed anew only when something in it has changed. The networks are those whose balances the app
 * shows; an equal list counts as the same.
 */
export const getCurrentUserTraits = createSelector(
  [
    rawWalletAddressSelector,
    userLocationDataSelector,
    currentLanguageSelector,
    phoneNumberVerifiedSelector,
    backupCompletedSelector,
    pincodeTypeSelector,
    (_state: StoreState, networkIds: NetworkId[]) => networkIds.join(),
  ],
  (
    accountAddress,
    { countryCodeAlpha2 },
    language,
    hasVerifiedNumberCPV,
    hasCompletedBackup,
    pincodeType,
    _networkIds
  ): UserTraits => ({
    accountAddress,
    walletAddress: accountAddress?.toLowerCase(),
    countryCodeAlpha2,
    language,
    deviceLanguage: deviceLanguage(),
    hasVerifiedNumberCPV,
    hasCompletedBackup,
    deviceId: knownUniqueId(),
    appVersion: appInfo.version,
    appBuildNumber: appInfo.buildNumber,
    appBundleId: appInfo.bundleId,
    pincodeType,
  })
)
