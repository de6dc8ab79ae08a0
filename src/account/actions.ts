import { createAction } from '@reduxjs/toolkit'
import type { PincodeType } from 'src/account/types'

export const chooseCreateAccount = createAction('ACCOUNT/CHOOSE_CREATE', (now: number) => ({
  payload: { now },
}))

export const chooseRestoreAccount = createAction('ACCOUNT/CHOOSE_RESTORE')

/** Begins to recover a wallet whose keys survived while the stored state was lost. */
export const startStoreWipeRecovery = createAction(
  'ACCOUNT/START_STORE_WIPE_RECOVERY',
  (accountToRecover: string) => ({ payload: { accountToRecover } })
)

export const cancelCreateOrRestoreAccount = createAction('ACCOUNT/CANCEL_CREATE_OR_RESTORE_ACCOUNT')

export const saveName = createAction('ACCOUNT/SAVE_NAME', (name: string) => ({ payload: { name } }))

export const devModeTriggerClicked = createAction('ACCOUNT/NAME_CLICKED')

export const setPincodeSuccess = createAction(
  'ACCOUNT/SET_PINCODE_SUCCESS',
  (pincodeType: PincodeType) => ({ payload: { pincodeType } })
)

export const setAccountCreationTime = createAction(
  'ACCOUNT/SET_ACCOUNT_CREATION_TIME',
  (now: number) => ({ payload: { now } })
)

export const initializeAccount = createAction('ACCOUNT/INITIALIZE_ACCOUNT')

export const initializeAccountSuccess = createAction('ACCOUNT/INITIALIZE_ACCOUNT_SUCCESS')

/** The user has just proved to have the phrase outside the app: in the quiz, or by bringing back a wallet. */
export const setBackupCompleted = createAction('ACCOUNT/SET_BACKUP_COMPLETED')

/** The keychain has the wallet's key but not its phrase, which an earlier version may have overwritten. */
export const phraseLost = createAction('ACCOUNT/PHRASE_LOST')

/** The keychain has shown the wallet's phrase. On Android it may have failed to read it before. */
export const phraseFound = createAction('ACCOUNT/PHRASE_FOUND')

export const dismissGetVerified = createAction('ACCOUNT/DISMISS_GET_VERIFIED')

export const dismissGoldEducation = createAction('ACCOUNT/DISMISS_GOLD_EDUCATION')

export const setUserContactDetails = createAction(
  'ACCOUNT/SET_USER_CONTACT_DETAILS',
  (contactId: string, thumbnailPath: string | null) => ({ payload: { contactId, thumbnailPath } })
)

export const acceptTerms = createAction('ACCOUNT/ACCEPT_TERMS')

/** Removes the wallet from this device: the whole state first, then its keys. */
export const clearStoredAccount = createAction(
  'ACCOUNT/CLEAR_STORED_ACCOUNT',
  (account: string) => ({ payload: { account } })
)

export const saveSignedMessage = createAction('ACCOUNT/SAVE_SIGNED_MESSAGE')

/** Somebody waits for the wallet's proof, which the wallet's set-up may have failed to store. */
export const signedMessageMissing = createAction('ACCOUNT/SIGNED_MESSAGE_MISSING')

/** The app's API knows this wallet. */
export const accountRegistered = createAction('ACCOUNT/REGISTERED')

export const setGoldEducationCompleted = createAction(
  'ACCOUNT/SET_CELO_EDUCATION_COMPLETED',
  () => ({ payload: { celoEducationCompleted: true } })
)

export const recoveryPhraseInOnboardingStarted = createAction(
  'ACCOUNT/RECOVERY_PHRASE_IN_ONBOARDING_STARTED'
)

export const recoveryPhraseInOnboardingCompleted = createAction(
  'ACCOUNT/RECOVERY_PHRASE_IN_ONBOARDING_COMPLETED'
)

/** The onboarding goes on without the backup by e-mail. */
export const cloudBackupSkipped = createAction('ACCOUNT/CLOUD_BACKUP_SKIPPED')

/** @param countryCode the calling code, such as "+49". */
export const setPhoneNumber = createAction(
  'ACCOUNT/SET_PHONE_NUMBER',
  (e164PhoneNumber: string, countryCode: string | null) => ({
    payload: { e164PhoneNumber, countryCode },
  })
)

// Nothing sends these, and nothing answers them.
export const setName = createAction('ACCOUNT/SET_NAME', (name: string) => ({ payload: { name } }))
export const photosNUXClicked = createAction('ACCOUNT/PHOTOSNUX_CLICKED')
export const setPincodeFailure = createAction('ACCOUNT/SET_PINCODE_FAILURE')
export const initializeAccountFailure = createAction('ACCOUNT/INITIALIZE_ACCOUNT_FAILURE')
export const profileUploaded = createAction('ACCOUNT/PROFILE_UPLOADED')
