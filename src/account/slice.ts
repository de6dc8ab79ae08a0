import { createSlice, isAnyOf } from '@reduxjs/toolkit'
import {
  acceptTerms,
  accountRegistered,
  cancelCreateOrRestoreAccount,
  chooseCreateAccount,
  chooseRestoreAccount,
  cloudBackupSkipped,
  devModeTriggerClicked,
  dismissGetVerified,
  dismissGoldEducation,
  phraseFound,
  phraseLost,
  recoveryPhraseInOnboardingCompleted,
  recoveryPhraseInOnboardingStarted,
  saveName,
  setAccountCreationTime,
  setBackupCompleted,
  setGoldEducationCompleted,
  setPhoneNumber,
  setPincodeSuccess,
  setUserContactDetails,
  startStoreWipeRecovery,
} from 'src/account/actions'
import { PincodeType, RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import { phoneNumberRevoked, phoneNumberVerificationCompleted } from 'src/app/actions'
import { DEV_SETTINGS_ACTIVE_INITIALLY } from 'src/config'
import { deleteKeylessBackupCompleted, keylessBackupCompleted } from 'src/keylessBackup/slice'
import { isE164Number } from 'src/utils/callingCodes'
import { Logger } from 'src/utils/Logger'
import { setAccount } from 'src/web3/actions'

export interface AccountState {
  name: string | null
  e164PhoneNumber: string | null
  /** The calling code of that number, such as "+1". */
  defaultCountryCode: string | null
  contactDetails: { contactId: string | null; thumbnailPath: string | null }
  devModeActive: boolean
  devModeClickCount: number
  photosNUXClicked: boolean
  pincodeType: PincodeType
  /** ms; the default lies far in the future. */
  accountCreationTime: number
  /** ms; when the user first chose to create a wallet. */
  startOnboardingTime?: number
  backupCompleted: boolean
  dismissedGetVerified: boolean
  dismissedGoldEducation: boolean
  acceptedTerms: boolean
  hasMigratedToNewBip39: boolean
  choseToRestoreAccount: boolean
  profileUploaded: boolean
  recoveringFromStoreWipe: boolean
  accountToRecoverFromStoreWipe?: string
  celoEducationCompleted: boolean
  recoveryPhraseInOnboardingStatus: RecoveryPhraseInOnboardingStatus
  cloudBackupCompleted: boolean
  /** Of the backup as the server holds it. Earlier versions didn't keep it. */
  cloudBackupHash?: string
  /** In the onboarding, which doesn't ask for it again. */
  hasSkippedCloudBackup?: boolean
  /** Whether the app's API knows this wallet. */
  isRegistered?: boolean
  /** The wallet can't be backed up: this device has no phrase of it. */
  isPhraseLost?: boolean
}

const initialState: AccountState = {
  name: null,
  e164PhoneNumber: null,
  defaultCountryCode: null,
  contactDetails: { contactId: null, thumbnailPath: null },
  devModeActive: DEV_SETTINGS_ACTIVE_INITIALLY,
  devModeClickCount: 0,
  photosNUXClicked: false,
  pincodeType: PincodeType.Unset,
  accountCreationTime: 99999999999999,
  backupCompleted: false,
  dismissedGetVerified: false,
  dismissedGoldEducation: false,
  acceptedTerms: false,
  hasMigratedToNewBip39: false,
  choseToRestoreAccount: false,
  profileUploaded: false,
  recoveringFromStoreWipe: false,
  celoEducationCompleted: false,
  recoveryPhraseInOnboardingStatus: RecoveryPhraseInOnboardingStatus.NotStarted,
  cloudBackupCompleted: false,
}

export const { reducer } = createSlice({
  name: 'account',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(chooseCreateAccount, (state, { payload }) => {
        state.choseToRestoreAccount = false
        state.startOnboardingTime ??= payload.now
      })
      .addCase(chooseRestoreAccount, (state) => {
        state.choseToRestoreAccount = true
      })
      .addCase(startStoreWipeRecovery, (state, { payload }) => {
        state.choseToRestoreAccount = true
        state.recoveringFromStoreWipe = true
        state.accountToRecoverFromStoreWipe = payload.accountToRecover
        state.pincodeType = PincodeType.CustomPin
        state.acceptedTerms = true
      })
      .addCase(cancelCreateOrRestoreAccount, (state) => {
        state.choseToRestoreAccount = false
        state.recoveringFromStoreWipe = false
        state.pincodeType = PincodeType.Unset
      })
      .addCase(saveName, (state, { payload }) => {
        state.name = payload.name
      })
      .addCase(devModeTriggerClicked, developerModeTapped)
      .addCase(setPincodeSuccess, (state, { payload }) => {
        state.pincodeType = payload.pincodeType
      })
      .addCase(setAccountCreationTime, (state, { payload }) => {
        state.accountCreationTime = payload.now
      })
      .addCase(setBackupCompleted, (state) => {
        state.backupCompleted = true
      })
      .addCase(dismissGetVerified, (state) => {
        state.dismissedGetVerified = true
      })
      .addCase(dismissGoldEducation, (state) => {
        state.dismissedGoldEducation = true
      })
      .addCase(setUserContactDetails, (state, { payload }) => {
        state.contactDetails = payload
      })
      .addCase(acceptTerms, (state) => {
        state.acceptedTerms = true
      })
      .addCase(setGoldEducationCompleted, (state, { payload }) => {
        state.celoEducationCompleted = payload.celoEducationCompleted
      })
      .addCase(recoveryPhraseInOnboardingStarted, (state) => {
        state.recoveryPhraseInOnboardingStatus = RecoveryPhraseInOnboardingStatus.InProgress
      })
      .addCase(recoveryPhraseInOnboardingCompleted, (state) => {
        state.recoveryPhraseInOnboardingStatus = RecoveryPhraseInOnboardingStatus.Completed
      })
      .addCase(accountRegistered, (state) => {
        state.isRegistered = true
      })
      .addCase(phoneNumberRevoked, (state) => {
        state.e164PhoneNumber = null
        state.defaultCountryCode = null
      })
      .addCase(setAccount, (state) => {
        state.hasMigratedToNewBip39 = true
        // What was backed up was the wallet before.
        state.backupCompleted = false
        state.cloudBackupCompleted = false
        state.isPhraseLost = false
      })
      .addCase(phraseLost, (state) => {
        state.isPhraseLost = true
      })
      .addCase(phraseFound, (state) => {
        state.isPhraseLost = false
      })
      .addCase(keylessBackupCompleted, (state, { payload }) => {
        state.cloudBackupCompleted = true
        state.cloudBackupHash = payload
      })
      .addCase(cloudBackupSkipped, (state) => {
        state.hasSkippedCloudBackup = true
      })
      .addCase(deleteKeylessBackupCompleted, (state) => {
        state.cloudBackupCompleted = false
      })
      .addMatcher(
        isAnyOf(setPhoneNumber, phoneNumberVerificationCompleted),
        (state, { payload }) => {
          if (!isE164Number(payload.e164PhoneNumber)) return
          state.e164PhoneNumber = payload.e164PhoneNumber
          state.defaultCountryCode = payload.countryCode
        }
      ),
})

/** Five taps on the hidden trigger turn developer mode on, five more turn it off. */
function developerModeTapped(state: AccountState): AccountState {
  const devModeClickCount = (state.devModeClickCount + 1) % 10
  if (devModeClickCount === 5) {
    Logger.showMessage('Debug Mode Activated')
  } else if (devModeClickCount === 0) {
    Logger.showMessage('Debug Mode Deactivated')
  }
  return { ...state, devModeClickCount, devModeActive: devModeClickCount >= 5 }
}
