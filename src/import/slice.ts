import { createSlice } from '@reduxjs/toolkit'
import {
  emptyWalletFound,
  emptyWalletRefused,
  importBackupPhrase,
  importBackupPhraseFailure,
  importBackupPhraseSuccess,
  importStoredWallet,
} from 'src/import/actions'

export interface State {
  isImportingWallet: boolean
  /** The phrase typed is that of a wallet without money, and the user hasn't said yet whether to use it. */
  hasFoundEmptyWallet: boolean
}

const initialState: State = { isImportingWallet: false, hasFoundEmptyWallet: false }

export const { reducer } = createSlice({
  name: 'imports',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(importBackupPhrase, () => ({ ...initialState, isImportingWallet: true }))
      .addCase(importStoredWallet, () => ({ ...initialState, isImportingWallet: true }))
      .addCase(importBackupPhraseSuccess, () => initialState)
      .addCase(importBackupPhraseFailure, () => initialState)
      .addCase(emptyWalletFound, () => ({ ...initialState, hasFoundEmptyWallet: true }))
      .addCase(emptyWalletRefused, () => initialState),
})
