import { createSlice } from '@reduxjs/toolkit'
import {
  importBackupPhrase,
  importBackupPhraseFailure,
  importBackupPhraseSuccess,
} from 'src/import/actions'

export interface State {
  isImportingWallet: boolean
}

const initialState: State = { isImportingWallet: false }

export const { reducer } = createSlice({
  name: 'imports',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(importBackupPhrase, () => ({ isImportingWallet: true }))
      .addCase(importBackupPhraseSuccess, () => ({ isImportingWallet: false }))
      .addCase(importBackupPhraseFailure, () => ({ isImportingWallet: false })),
})
