import { createAction } from '@reduxjs/toolkit'

export const keylessBackupCompleted = createAction('keylessBackup/keylessBackupCompleted')

export const deleteKeylessBackupCompleted = createAction(
  'keylessBackup/deleteKeylessBackupCompleted'
)
