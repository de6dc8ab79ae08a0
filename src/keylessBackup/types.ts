export enum KeylessBackupFlow {
  Setup = 'setup',
  Restore = 'restore',
}

export enum KeylessBackupOrigin {
  Onboarding = 'Onboarding',
  Settings = 'Settings',
}
