/*
 * Keeps one flag that is raised when an import is requested and lowered when it ends.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import { Actions } from 'src/import/actions'

export interface State {
  isImportingWallet: boolean
}

const initialState: State = { isImportingWallet: false }

export function reducer(state: State = initialState, action: UnknownAction): State {
  switch (action.type) {
    case Actions.IMPORT_BACKUP_PHRASE:
      return { isImportingWallet: true }
    // Success also arrives when the import stops to ask about an empty wallet.
    case Actions.IMPORT_BACKUP_PHRASE_SUCCESS:
    case Actions.IMPORT_BACKUP_PHRASE_FAILURE:
      return { isImportingWallet: false }
    default:
      return state
  }
}
