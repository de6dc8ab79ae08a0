import { createAction } from '@reduxjs/toolkit'

/** @param useEmptyWallet the user knows that the wallet holds nothing and wants it all the same. */
export const importBackupPhrase = createAction(
  'IMPORT/IMPORT_BACKUP_PHRASE',
  (phrase: string, useEmptyWallet: boolean) => ({ payload: { phrase, useEmptyWallet } })
)

/** Takes the wallet that is being recovered back into use, from what the keychain holds of it. */
export const importStoredWallet = createAction('IMPORT/IMPORT_STORED_WALLET')

/** The wallet is in use, and what is left of the import opens the next screen. */
export const walletRestored = createAction('IMPORT/WALLET_RESTORED')

export const importBackupPhraseSuccess = createAction('IMPORT/IMPORT_BACKUP_PHRASE_SUCCESS')

export const importBackupPhraseFailure = createAction('IMPORT/IMPORT_BACKUP_PHRASE_FAILURE')
