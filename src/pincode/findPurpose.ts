import { translator } from 'src/i18n/translator'
import {
  appKeyshareSelector,
  backupOwnerSelector,
  keylessBackupStatusSelector,
} from 'src/keylessBackup/selectors'
import { KeylessBackupStatus } from 'src/keylessBackup/types'
import { answersUnderWay } from 'src/pincode/answersUnderWay'
import { currentState } from 'src/store/currentStore'
import { isPayingSelector } from 'src/transactions/selectors'
import { selectPendingActions } from 'src/walletConnect/selectors'

/** What is being paid or signed, if anything is. */
export function findPayment() {
  const state = currentState()
  const isPaying = isPayingSelector(state) || selectPendingActions(state).length > 0
  return (
    [...answersUnderWay.values()].find(Boolean) ??
    (isPaying ? translator.t('confirmTransaction') : undefined)
  )
}

/** What the PIN or biometry confirms: nobody should pay, or back up for others, by what they give to open the app. */
export function findPurpose() {
  const payment = findPayment()
  if (payment) return payment
  const state = currentState()
  const isBackingUp =
    appKeyshareSelector(state) &&
    keylessBackupStatusSelector(state) === KeylessBackupStatus.InProgress
  return isBackingUp
    ? `${translator.t('keylessBackupSettingsTitle')}: ${backupOwnerSelector(state)}`
    : undefined
}
