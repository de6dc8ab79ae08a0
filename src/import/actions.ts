export enum Actions {
  IMPORT_BACKUP_PHRASE = 'IMPORT/IMPORT_BACKUP_PHRASE',
  IMPORT_BACKUP_PHRASE_SUCCESS = 'IMPORT/IMPORT_BACKUP_PHRASE_SUCCESS',
  IMPORT_BACKUP_PHRASE_FAILURE = 'IMPORT/IMPORT_BACKUP_PHRASE_FAILURE',
}

/** @param useEmptyWallet the user knows that the wallet holds nothing and wants it all the same. */
export const importBackupPhrase = (phrase: string, useEmptyWallet: boolean) => ({
  type: Actions.IMPORT_BACKUP_PHRASE as const,
  phrase,
  useEmptyWallet,
})

export const importBackupPhraseSuccess = () => ({
  type: Actions.IMPORT_BACKUP_PHRASE_SUCCESS as const,
})

export const importBackupPhraseFailure = () => ({
  type: Actions.IMPORT_BACKUP_PHRASE_FAILURE as const,
})
