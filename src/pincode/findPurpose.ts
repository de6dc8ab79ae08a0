import { translator } from 'src/i18n/translator'
import { backupEmailSelector, keylessBackupStatusSelector } from 'src/keylessBackup/selectors'
import { KeylessBackupStatus } from 'src/keylessBackup/types'
import { isAnswering } from 'src/pincode/answersUnderWay'
import { currentState } from 'src/store/currentStore'
import { isPayingSelector } from 'src/transactions/selectors'
import { selectPendingActions } from 'src/walletConnect/selectors'

/** What the PIN or biometry confirms: nobody should pay, or back up for others, by what they give to open the app. */
export function findPurpose() {
  const state = currentState()
  const isConfirmed =
    isPayingSelector(state) || selectPendingActions(state).length > 0 || isAnswering()
  if (isConfirmed) return translator.t('confirmTransaction')
  const email =
    keylessBackupStatusSelector(state) === KeylessBackupStatus.InProgress &&
    backupEmailSelector(state)
  return email ? `${translator.t('keylessBackupSettingsTitle')}: ${email}` : undefined
}
