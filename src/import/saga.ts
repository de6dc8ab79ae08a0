/*
 * Starts the restoring of a wallet when either import action arrives, and loads the code that does
 * it through a dynamic import. Both watchers use takeLeading, so a repeated action is dropped
 * while the first is still being handled.
 */
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import {
  importBackupPhrase,
  importBackupPhraseFailure,
  importStoredWallet,
} from 'src/import/actions'
import { onVisit } from 'src/navigator/visits'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { spawn, takeLeading } from 'typed-redux-saga'

const loadSagas = () => import('src/import/importBackupPhraseSaga')
/**
 * The second action puts the slice back to its initial state, so a failed load doesn't leave a
 * restore marked as running.
 */
const failure = () => [showError(ErrorMessages.IMPORT_BACKUP_FAILED), importBackupPhraseFailure()]

const importBackupPhraseSaga = lazily(loadSagas, 'importBackupPhraseSaga', failure)
const importStoredWalletSaga = lazily(loadSagas, 'importStoredWalletSaga', failure)

function* watchImportBackupPhrase() {
  yield* takeLeading(importBackupPhrase, onVisit(safely(importBackupPhraseSaga)))
}

export function* importSaga() {
  yield* spawn(watchImportBackupPhrase)
  yield* takeLeading(importStoredWallet, safely(importStoredWalletSaga))
}
