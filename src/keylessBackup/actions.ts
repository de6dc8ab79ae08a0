import { createAction } from '@reduxjs/toolkit'

/** Another phone with this wallet may have deleted the backup. The service is asked only where that takes no PIN. */
export const checkKeylessBackup = createAction('KEYLESS_BACKUP/CHECK')
