import { createSelector } from '@reduxjs/toolkit'
import { deviceCountry } from 'src/platform/deviceLocales'
import { type Recipient, RecipientType } from 'src/recipients/types'
import type { StoreState } from 'src/store/StoreState'
import { getCountryCodeFromRegionCode } from 'src/utils/callingCodes'
import { getCountryFeatures } from 'src/utils/countryFeatures'
import { walletAddressSelector } from 'src/web3/selectors'

export const devModeSelector = (state: StoreState) => state.account.devModeActive
export const nameSelector = (state: StoreState) => state.account.name
export const e164NumberSelector = (state: StoreState) => state.account.e164PhoneNumber
export const pincodeTypeSelector = (state: StoreState) => state.account.pincodeType
export const recoveringFromStoreWipeSelector = (state: StoreState) =>
  state.account.recoveringFromStoreWipe ?? false
export const accountToRecoverSelector = (state: StoreState) =>
  state.account.accountToRecoverFromStoreWipe
export const backupCompletedSelector = (state: StoreState) => state.account.backupCompleted
export const isPhraseLostSelector = (state: StoreState) => state.account.isPhraseLost ?? false
export const choseToRestoreAccountSelector = (state: StoreState) =>
  state.account.choseToRestoreAccount
export const accountCreationTimeSelector = (state: StoreState) => state.account.accountCreationTime
export const celoEducationCompletedSelector = (state: StoreState) =>
  state.account.celoEducationCompleted
export const startOnboardingTimeSelector = (state: StoreState) => state.account.startOnboardingTime
export const recoveryPhraseInOnboardingStatusSelector = (state: StoreState) =>
  state.account.recoveryPhraseInOnboardingStatus
export const cloudBackupCompletedSelector = (state: StoreState) =>
  state.account.cloudBackupCompleted
export const cloudBackupHashSelector = (state: StoreState) => state.account.cloudBackupHash
export const isRegisteredSelector = (state: StoreState) => state.account.isRegistered ?? false

/** The calling code of the user's phone number, or else of the device's country. */
export const defaultCountryCodeSelector = createSelector(
  (state: StoreState) => state.account.defaultCountryCode,
  (stored) => stored || inferredCountryCode()
)

function inferredCountryCode(): string | null {
  const country = deviceCountry()
  return country && !getCountryFeatures(country).SANCTIONED_COUNTRY
    ? getCountryCodeFromRegionCode(country)
    : null
}

/** The user as someone who can be paid. */
export const currentUserRecipientSelector = createSelector(
  walletAddressSelector,
  nameSelector,
  (address, name): Recipient => ({
    recipientType: RecipientType.Address,
    ...(address && { address }),
    ...(name !== null && { name }),
  })
)
