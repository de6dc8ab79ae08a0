import type { StoreState } from 'src/store/StoreState'

export const devModeSelector = (state: StoreState) => state.account.devModeActive
export const nameSelector = (state: StoreState) => state.account.name
export const e164NumberSelector = (state: StoreState) => state.account.e164PhoneNumber
export const pincodeTypeSelector = (state: StoreState) => state.account.pincodeType
export const recoveringFromStoreWipeSelector = (state: StoreState) =>
  state.account.recoveringFromStoreWipe ?? false
export const accountToRecoverSelector = (state: StoreState) =>
  state.account.accountToRecoverFromStoreWipe
export const backupCompletedSelector = (state: StoreState) => state.account.backupCompleted
export const choseToRestoreAccountSelector = (state: StoreState) =>
  state.account.choseToRestoreAccount
export const accountCreationTimeSelector = (state: StoreState) => state.account.accountCreationTime
export const celoEducationCompletedSelector = (state: StoreState) =>
  state.account.celoEducationCompleted
export const startOnboardingTimeSelector = (state: StoreState) => state.account.startOnboardingTime
export const recoveryPhraseInOnboardingStatusSelector = (state: StoreState) =>
  state.account.recoveryPhraseInOnboardingStatus
export const cloudBackupCompletedSelector = (state: StoreState) =>
  state.account.cloudBackupCompleted
