/*
 * Keeps the two flags that isRestoringSelector joins with "or". Starting either import sets the
 * first flag and clears the second, and a failure or a new choice to restore clears both.
 */
import { createSlice } from '@reduxjs/toolkit'
import { chooseRestoreAccount } from 'src/account/actions'
import {
  importBackupPhrase,
  importBackupPhraseFailure,
  importBackupPhraseSuccess,
  importStoredWallet,
  walletRestored,
} from 'src/import/actions'

export interface State {
  isImportingWallet: boolean
  /** Stays true after the import, since the next screen may take a moment. */
  isWalletRestored: boolean
}

const initialState: State = { isImportingWallet: false, isWalletRestored: false }

export const { reducer } = createSlice({
  name: 'imports',
  initialState,
  reducers: {},
  extraReducers: (builder) =>
    builder
      .addCase(chooseRestoreAccount, () => initialState)
      .addCase(importBackupPhrase, () => ({ ...initialState, isImportingWallet: true }))
      .addCase(importStoredWallet, () => ({ ...initialState, isImportingWallet: true }))
      .addCase(walletRestored, (state) => {
        state.isWalletRestored = true
      })
      .addCase(importBackupPhraseSuccess, (state) => {
        // Leaves isWalletRestored alone. If walletRestored came before, the flags go from true and
        // true to false and true, so the selector stays true without a gap.
        state.isImportingWallet = false
      })
      .addCase(importBackupPhraseFailure, () => initialState),
})
