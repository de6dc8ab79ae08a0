/** The onboarding features that a build or a launch argument can switch. */
export enum ToggleableOnboardingFeatures {
  CloudBackupSetup = 'CloudBackupSetup',
  CloudBackupRestore = 'CloudBackupRestore',
  CloudBackupInOnboarding = 'CloudBackupInOnboarding',
  PhoneVerification = 'PhoneVerification',
  EnableBiometry = 'EnableBiometry',
  ProtectWallet = 'ProtectWallet',
}

/** The quick actions of the home tab, in their default order. */
export enum HomeActionName {
  Send = 'Send',
  Receive = 'Receive',
  Add = 'Add',
  Swap = 'Swap',
  Withdraw = 'Withdraw',
}
