import type { PincodeType } from 'src/account/types'

export enum Actions {
  CHOOSE_CREATE = 'ACCOUNT/CHOOSE_CREATE',
  CHOOSE_RESTORE = 'ACCOUNT/CHOOSE_RESTORE',
  START_STORE_WIPE_RECOVERY = 'ACCOUNT/START_STORE_WIPE_RECOVERY',
  CANCEL_CREATE_OR_RESTORE_ACCOUNT = 'ACCOUNT/CANCEL_CREATE_OR_RESTORE_ACCOUNT',
  SAVE_NAME = 'ACCOUNT/SAVE_NAME',
  NAME_CLICKED = 'ACCOUNT/NAME_CLICKED',
  SET_PINCODE_SUCCESS = 'ACCOUNT/SET_PINCODE_SUCCESS',
  SET_ACCOUNT_CREATION_TIME = 'ACCOUNT/SET_ACCOUNT_CREATION_TIME',
  INITIALIZE_ACCOUNT = 'ACCOUNT/INITIALIZE_ACCOUNT',
  INITIALIZE_ACCOUNT_SUCCESS = 'ACCOUNT/INITIALIZE_ACCOUNT_SUCCESS',
  SET_BACKUP_COMPLETED = 'ACCOUNT/SET_BACKUP_COMPLETED',
  DISMISS_GET_VERIFIED = 'ACCOUNT/DISMISS_GET_VERIFIED',
  DISMISS_GOLD_EDUCATION = 'ACCOUNT/DISMISS_GOLD_EDUCATION',
  SET_USER_CONTACT_DETAILS = 'ACCOUNT/SET_USER_CONTACT_DETAILS',
  ACCEPT_TERMS = 'ACCOUNT/ACCEPT_TERMS',
  CLEAR_STORED_ACCOUNT = 'ACCOUNT/CLEAR_STORED_ACCOUNT',
  SAVE_SIGNED_MESSAGE = 'ACCOUNT/SAVE_SIGNED_MESSAGE',
  SET_CELO_EDUCATION_COMPLETED = 'ACCOUNT/SET_CELO_EDUCATION_COMPLETED',
  RECOVERY_PHRASE_IN_ONBOARDING_STARTED = 'ACCOUNT/RECOVERY_PHRASE_IN_ONBOARDING_STARTED',
  RECOVERY_PHRASE_IN_ONBOARDING_COMPLETED = 'ACCOUNT/RECOVERY_PHRASE_IN_ONBOARDING_COMPLETED',
  // Nothing sends these.
  SET_NAME = 'ACCOUNT/SET_NAME',
  SET_PHONE_NUMBER = 'ACCOUNT/SET_PHONE_NUMBER',
  PHOTOSNUX_CLICKED = 'ACCOUNT/PHOTOSNUX_CLICKED',
  SET_PINCODE_FAILURE = 'ACCOUNT/SET_PINCODE_FAILURE',
  INITIALIZE_ACCOUNT_FAILURE = 'ACCOUNT/INITIALIZE_ACCOUNT_FAILURE',
  PROFILE_UPLOADED = 'ACCOUNT/PROFILE_UPLOADED',
}

export const chooseCreateAccount = (now: number) => ({ type: Actions.CHOOSE_CREATE as const, now })

export const chooseRestoreAccount = () => ({ type: Actions.CHOOSE_RESTORE as const })

/** Begins to recover a wallet whose keys survived while the stored state was lost. */
export const startStoreWipeRecovery = (accountToRecover: string) => ({
  type: Actions.START_STORE_WIPE_RECOVERY as const,
  accountToRecover,
})

export const cancelCreateOrRestoreAccount = () => ({
  type: Actions.CANCEL_CREATE_OR_RESTORE_ACCOUNT as const,
})

export const saveName = (name: string) => ({ type: Actions.SAVE_NAME as const, name })

export const devModeTriggerClicked = () => ({ type: Actions.NAME_CLICKED as const })

export const setPincodeSuccess = (pincodeType: PincodeType) => ({
  type: Actions.SET_PINCODE_SUCCESS as const,
  pincodeType,
})

export const setAccountCreationTime = (now: number) => ({
  type: Actions.SET_ACCOUNT_CREATION_TIME as const,
  now,
})

export const initializeAccount = () => ({ type: Actions.INITIALIZE_ACCOUNT as const })

export const initializeAccountSuccess = () => ({
  type: Actions.INITIALIZE_ACCOUNT_SUCCESS as const,
})

export const setBackupCompleted = () => ({ type: Actions.SET_BACKUP_COMPLETED as const })

export const dismissGetVerified = () => ({ type: Actions.DISMISS_GET_VERIFIED as const })

export const dismissGoldEducation = () => ({ type: Actions.DISMISS_GOLD_EDUCATION as const })

export const setUserContactDetails = (contactId: string, thumbnailPath: string | null) => ({
  type: Actions.SET_USER_CONTACT_DETAILS as const,
  contactId,
  thumbnailPath,
})

export const acceptTerms = () => ({ type: Actions.ACCEPT_TERMS as const })

/** Removes the wallet from this device: the whole state first, then its keys. */
export const clearStoredAccount = (account: string) => ({
  type: Actions.CLEAR_STORED_ACCOUNT as const,
  account,
})

export const saveSignedMessage = () => ({ type: Actions.SAVE_SIGNED_MESSAGE as const })

export const setGoldEducationCompleted = () => ({
  type: Actions.SET_CELO_EDUCATION_COMPLETED as const,
  celoEducationCompleted: true,
})

export const recoveryPhraseInOnboardingStarted = () => ({
  type: Actions.RECOVERY_PHRASE_IN_ONBOARDING_STARTED as const,
})

export const recoveryPhraseInOnboardingCompleted = () => ({
  type: Actions.RECOVERY_PHRASE_IN_ONBOARDING_COMPLETED as const,
})

interface SetPhoneNumberAction {
  type: Actions.SET_PHONE_NUMBER
  e164PhoneNumber: string
  countryCode: string | null
}

export type ActionTypes =
  | SetPhoneNumberAction
  | ReturnType<
      | typeof chooseCreateAccount
      | typeof chooseRestoreAccount
      | typeof startStoreWipeRecovery
      | typeof cancelCreateOrRestoreAccount
      | typeof saveName
      | typeof devModeTriggerClicked
      | typeof setPincodeSuccess
      | typeof setAccountCreationTime
      | typeof setBackupCompleted
      | typeof dismissGetVerified
      | typeof dismissGoldEducation
      | typeof setUserContactDetails
      | typeof acceptTerms
      | typeof setGoldEducationCompleted
      | typeof recoveryPhraseInOnboardingStarted
      | typeof recoveryPhraseInOnboardingCompleted
    >
