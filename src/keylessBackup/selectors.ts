import { base64urlnopad } from '@scure/base'
import type { StoreState } from 'src/store/StoreState'

export const keylessBackupStatusSelector = (state: StoreState) => state.keylessBackup.backupStatus
export const appKeyshareSelector = (state: StoreState) => state.keylessBackup.appKeyshare
export const provenNumberSelector = (state: StoreState) => state.keylessBackup.provenNumber
export const torusKeyshareSelector = (state: StoreState) => state.keylessBackup.torusKeyshare
/** Who has signed in for a backup, as the sign-in's token says. */
export function backupEmailSelector(state: StoreState): string | undefined {
  try {
    const claims = base64urlnopad.decode(state.keylessBackup.auth0IdToken!.split('.')[1]!)
    return JSON.parse(String.fromCharCode(...claims)).email
  } catch {
    return undefined
  }
}

/** The e-mail and the number that will open the backup: the phone may have been in other hands. */
export const backupOwnerSelector = (state: StoreState) =>
  [backupEmailSelector(state), provenNumberSelector(state)].filter(Boolean).join(', ')

export const deleteKeylessBackupStatusSelector = (state: StoreState) =>
  state.keylessBackup.deleteBackupStatus
export const showDeleteKeylessBackupErrorSelector = (state: StoreState) =>
  state.keylessBackup.showDeleteBackupError
