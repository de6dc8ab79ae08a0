import { createAction } from '@reduxjs/toolkit'

/** @param useEmptyWallet the user knows that the wallet holds nothing and wants it all the same. */
export const importBackupPhrase = createAction(
  'IMPORT/IMPORT_BACKUP_PHRASE',
  (phrase: string, useEmptyWallet: boolean) => ({ payload: { phrase, useEmptyWallet } })
)

export const importBackupPhraseSuccess = createAction('IMPORT/IMPORT_BACKUP_PHRASE_SUCCESS')

export const importBackupPhraseFailure = createAction('IMPORT/IMPORT_BACKUP_PHRASE_FAILURE')
