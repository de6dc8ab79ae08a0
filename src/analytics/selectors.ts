/*
 * Builds one flat record of traits from the store, the device and the app's build. Two inner
 * selectors first reduce the tokens and the positions to traits of their own, and the exported one
 * merges these with the single values. Unchanged inputs give back the same object, so a caller can
 * compare by identity first. The device's language and id are read while the record is built and
 * are not inputs: a change in them alone shows only once some input changes too.
 */
import { createSelector } from '@reduxjs/toolkit'
import BigNumber from 'bignumber.js'
import {
  backupCompletedSelector,
  defaultCountryCodeSelector,
  pincodeTypeSelector,
} from 'src/account/selectors'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import { currentLanguageSelector } from 'src/i18n/selectors'
import { getLocalCurrencyCode } from 'src/localCurrency/selectors'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import { appInfo } from 'src/platform/appInfo'
import { knownUniqueId } from 'src/platform/deviceInfo'
import { deviceLanguage } from 'src/platform/deviceLocales'
import { pointsBalanceSelector } from 'src/points/selectors'
import {
  hooksPreviewApiUrlSelector,
  positionsByBalanceUsdSelector,
  totalPositionsBalanceUsdSelector,
} from 'src/positions/selectors'
import { positionTraits } from 'src/positions/traits'
import type { StoreState } from 'src/store/StoreState'
import { tokensListSelector } from 'src/tokens/selectors'
import { tokenTraits } from 'src/tokens/traits'
import { getRegionCodeFromCountryCode } from 'src/utils/callingCodes'
import type { NetworkId } from 'src/web3/networks'
import { rawWalletAddressSelector } from 'src/web3/selectors'

/** What analytics know of the user. Some keys follow from networks and tokens, such as `celoBalance`. */
export type UserTraits = {
  /**
   * As the store holds it, with its upper and lower case kept, and `null` when there is none.
   */
  accountAddress: string | null
  /**
   * The account address in lower case: "0xAbC" becomes "0xabc". Without an account this is
   * `undefined`, not `null`.
   */
  walletAddress: string | undefined
} & Record<string, string | number | boolean | null | undefined>

/** The networks as one text: an equal list then counts as the same. */
const networksSelector = (_state: StoreState, networkIds: NetworkId[]) => networkIds.join()

/**
 * The list is split again from its text. An empty list arrives as "", which `split` turns into one
 * empty entry; `filter(Boolean)` drops it, or a network without a name would get traits. Order
 * counts: the same networks in another order are computed anew.
 */
const tokenTraitsSelector = createSelector(
  [tokensListSelector, networksSelector],
  (tokens, networks) => tokenTraits(tokens, networks.split(',').filter(Boolean) as NetworkId[])
)

/**
 * The results go straight in as arguments, so the order of the selectors must match the parameters
 * of `positionTraits`. Its total is later added to that of the tokens as a `BigNumber`, so that
 * 0.1 and 0.2 make 0.3.
 */
const positionTraitsSelector = createSelector(
  [positionsByBalanceUsdSelector, totalPositionsBalanceUsdSelector],
  positionTraits
)

/**
 * The user's analytics profile. The networks are those whose balances the app shows. Computed anew only
 * when something in it has changed.
 */
export const getCurrentUserTraits = createSelector(
  [
    rawWalletAddressSelector,
    defaultCountryCodeSelector,
    userLocationDataSelector,
    currentLanguageSelector,
    tokenTraitsSelector,
    positionTraitsSelector,
    hooksPreviewApiUrlSelector,
    getLocalCurrencyCode,
    phoneNumberVerifiedSelector,
    backupCompletedSelector,
    pincodeTypeSelector,
    pointsBalanceSelector,
  ],
  (
    accountAddress,
    phoneCountryCallingCode,
    { countryCodeAlpha2 },
    language,
    tokens,
    positions,
    hooksPreviewApiUrl,
    localCurrencyCode,
    hasVerifiedNumberCPV,
    hasCompletedBackup,
    pincodeType,
    pointsBalance
  ): UserTraits => ({
    accountAddress,
    walletAddress: accountAddress?.toLowerCase(),
    phoneCountryCallingCode,
    phoneCountryCodeAlpha2: phoneCountryCallingCode
      ? getRegionCodeFromCountryCode(phoneCountryCallingCode)
      : undefined,
    countryCodeAlpha2,
    language,
    deviceLanguage: deviceLanguage(),
    netWorthUsd: new BigNumber(tokens.amounts.totalBalanceUsd)
      .plus(positions.totalPositionsBalanceUsd)
      .toNumber(),
    ...tokens.amounts,
    ...positions,
    hooksPreviewEnabled: !!hooksPreviewApiUrl,
    localCurrencyCode,
    hasVerifiedNumberCPV,
    hasCompletedBackup,
    deviceId: knownUniqueId(),
    appVersion: appInfo.version,
    appBuildNumber: appInfo.buildNumber,
    appBundleId: appInfo.bundleId,
    pincodeType,
    ...tokens.flags,
    pointsBalance,
  })
)
