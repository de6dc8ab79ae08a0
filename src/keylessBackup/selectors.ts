/*
 * Reads single fields of the keylessBackup state and returns them as stored, without deriving
 * anything.
 */
import type { StoreState } from 'src/store/StoreState'

export const keylessBackupStatusSelector = (state: StoreState) => state.keylessBackup.backupStatus
/**
 * Null until the phone number is proved, and again after a new start or a bail.
 */
export const appKeyshareSelector = (state: StoreState) => state.keylessBackup.appKeyshare
export const provenNumberSelector = (state: StoreState) => state.keylessBackup.provenNumber
export const torusKeyshareSelector = (state: StoreState) => state.keylessBackup.torusKeyshare
export const deleteKeylessBackupStatusSelector = (state: StoreState) =>
  state.keylessBackup.deleteBackupStatus
export const showDeleteKeylessBackupErrorSelector = (state: StoreState) =>
  state.keylessBackup.showDeleteBackupError
