export enum KeylessBackupFlow {
  Setup = 'setup',
  Restore = 'restore',
}

export enum KeylessBackupOrigin {
  Onboarding = 'Onboarding',
  Settings = 'Settings',
}

export enum KeylessBackupStatus {
  NotStarted = 'NotStarted',
  InProgress = 'InProgress',
  RestoreZeroBalance = 'RestoreZeroBalance',
  /** The user has closed the PIN pad, and may open it again. */
  PinRefused = 'PinRefused',
  Completed = 'Completed',
  Failed = 'Failed',
  NotFound = 'NotFound',
  /** A set-up has found a backup of another wallet, and the user may restore that one instead. */
  OtherWallet = 'OtherWallet',
}

export enum KeylessBackupDeleteStatus {
  NotStarted = 'NotStarted',
  InProgress = 'InProgress',
  Completed = 'Completed',
  Failed = 'Failed',
}

/** Which way through the screens the user is on. Goes from screen to screen, and into their events. */
export type Road = {
  keylessBackupFlow: KeylessBackupFlow
  origin: KeylessBackupOrigin
}

export const isOnboardingSetup = ({ keylessBackupFlow, origin }: Road) =>
  keylessBackupFlow === KeylessBackupFlow.Setup && origin === KeylessBackupOrigin.Onboarding

/** The phrase as it leaves the device: vector, ciphertext and tag of AES-GCM, in Base64, joined by ":". */
export type EncryptedMnemonic = string
