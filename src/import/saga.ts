import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { importBackupPhrase, importBackupPhraseFailure } from 'src/import/actions'
import { lazily } from 'src/utils/lazily'
import { safely } from 'src/utils/safely'
import { takeLeading } from 'typed-redux-saga'

const importBackupPhraseSaga = lazily(
  () => import('src/import/importBackupPhraseSaga'),
  'importBackupPhraseSaga',
  () => [showError(ErrorMessages.IMPORT_BACKUP_FAILED), importBackupPhraseFailure()]
)

export function* importSaga() {
  yield* takeLeading(importBackupPhrase, safely(importBackupPhraseSaga))
}
