import type { UnknownAction } from '@reduxjs/toolkit'
import { Actions, type ActionTypes } from 'src/account/actions'
import { PincodeType, RecoveryPhraseInOnboardingStatus } from 'src/account/types'
import {
  Actions as AppActions,
  type phoneNumberRevoked,
  type phoneNumberVerificationCompleted,
} from 'src/app/actions'
import { DEV_SETTINGS_ACTIVE_INITIALLY } from 'src/config'
import { getRehydratePayload, REHYDRATE, type RehydrateAction } from 'src/store/rehydrate'
import { Logger } from 'src/utils/Logger'
import { isE164NumberStrict } from 'src/utils/phoneNumbers'
import { type SetAccountAction, Actions as Web3Actions } from 'src/web3/actions'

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

type KnownActions =
  | ActionTypes
  | RehydrateAction
  | SetAccountAction
  | ReturnType<typeof phoneNumberVerificationCompleted | typeof phoneNumberRevoked>
  | { type: 'keylessBackup/keylessBackupCompleted' | 'keylessBackup/deleteKeylessBackupCompleted' }

export function reducer(
  state: AccountState = initialState,
  unknownAction: UnknownAction
): AccountState {
  const action = unknownAction as KnownActions
  switch (action.type) {
    case REHYDRATE:
      return {
        ...state,
        ...getRehydratePayload<AccountState>(action, 'account'),
        dismissedGetVerified: false,
      }
    case Actions.CHOOSE_CREATE:
      return {
        ...state,
        choseToRestoreAccount: false,
        startOnboardingTime: state.startOnboardingTime ?? action.now,
      }
    case Actions.CHOOSE_RESTORE:
      return { ...state, choseToRestoreAccount: true }
    case Actions.START_STORE_WIPE_RECOVERY:
      return {
        ...state,
        choseToRestoreAccount: true,
        recoveringFromStoreWipe: true,
        accountToRecoverFromStoreWipe: action.accountToRecover,
        pincodeType: PincodeType.CustomPin,
        acceptedTerms: true,
      }
    case Actions.CANCEL_CREATE_OR_RESTORE_ACCOUNT:
      return {
        ...state,
        choseToRestoreAccount: false,
        recoveringFromStoreWipe: false,
        pincodeType: PincodeType.Unset,
      }
    case Actions.SAVE_NAME:
      return { ...state, name: action.name }
    case Actions.NAME_CLICKED:
      return developerModeTapped(state)
    case Actions.SET_PINCODE_SUCCESS:
      return { ...state, pincodeType: action.pincodeType }
    case Actions.SET_ACCOUNT_CREATION_TIME:
      return { ...state, accountCreationTime: action.now }
    case Actions.SET_BACKUP_COMPLETED:
      return { ...state, backupCompleted: true }
    case Actions.DISMISS_GET_VERIFIED:
      return { ...state, dismissedGetVerified: true }
    case Actions.DISMISS_GOLD_EDUCATION:
      return { ...state, dismissedGoldEducation: true }
    case Actions.SET_USER_CONTACT_DETAILS:
      return {
        ...state,
        contactDetails: { contactId: action.contactId, thumbnailPath: action.thumbnailPath },
      }
    case Actions.ACCEPT_TERMS:
      return { ...state, acceptedTerms: true }
    case Actions.SET_CELO_EDUCATION_COMPLETED:
      return { ...state, celoEducationCompleted: action.celoEducationCompleted }
    case Actions.RECOVERY_PHRASE_IN_ONBOARDING_STARTED:
      return {
        ...state,
        recoveryPhraseInOnboardingStatus: RecoveryPhraseInOnboardingStatus.InProgress,
      }
    case Actions.RECOVERY_PHRASE_IN_ONBOARDING_COMPLETED:
      return {
        ...state,
        recoveryPhraseInOnboardingStatus: RecoveryPhraseInOnboardingStatus.Completed,
      }
    case Actions.SET_PHONE_NUMBER:
    case AppActions.PHONE_NUMBER_VERIFICATION_COMPLETED:
      return isE164NumberStrict(action.e164PhoneNumber)
        ? {
            ...state,
            e164PhoneNumber: action.e164PhoneNumber,
            defaultCountryCode: action.countryCode,
          }
        : state
    case AppActions.PHONE_NUMBER_REVOKED:
      return { ...state, e164PhoneNumber: null, defaultCountryCode: null }
    case Web3Actions.SET_ACCOUNT:
      return { ...state, hasMigratedToNewBip39: true }
    case 'keylessBackup/keylessBackupCompleted':
      return { ...state, cloudBackupCompleted: true }
    case 'keylessBackup/deleteKeylessBackupCompleted':
      return { ...state, cloudBackupCompleted: false }
    default:
      return state
  }
}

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
