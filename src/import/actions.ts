import { createAction } from '@reduxjs/toolkit'

/** @param useEmptyWallet the user knows that the wallet holds nothing and wants it all the same. */
export const importBackupPhrase = createAction(
  'IMPORT/IMPORT_BACKUP_PHRASE',
  (phrase: string, useEmptyWallet: boolean) => ({ payload: { phrase, useEmptyWallet } })
)

/** Takes the wallet that is being recovered back into use, from what the keychain holds of it. */
export const importStoredWallet = createAction('IMPORT/IMPORT_STORED_WALLET')

export const importBackupPhraseSuccess = createAction('IMPORT/IMPORT_BACKUP_PHRASE_SUCCESS')

/** The phrase is right, but its wallet holds nothing: the user is asked whether they meant it. */
export const emptyWalletFound = createAction('IMPORT/EMPTY_WALLET_FOUND')
export const emptyWalletRefused = createAction('IMPORT/EMPTY_WALLET_REFUSED')

export const importBackupPhraseFailure = createAction('IMPORT/IMPORT_BACKUP_PHRASE_FAILURE')
