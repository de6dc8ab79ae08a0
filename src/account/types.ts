/** How the PIN is held; onboarding sets it. */
export enum PincodeType {
  /** No PIN chosen yet. */
  Unset = 'Unset',
  /** The user enters the PIN. */
  CustomPin = 'CustomPin',
  /** The PIN is also kept behind the device's biometry. */
  PhoneAuth = 'PhoneAuth',
}

export enum KycStatus {
  Created = 'created',
  Completed = 'completed',
  Failed = 'failed',
  Pending = 'pending',
  Expired = 'expired',
  Approved = 'approved',
  Declined = 'declined',
  NeedsReview = 'needs-review',
  NotCreated = 'not-created',
}

/** Only states stored by earlier versions hold it. */
export enum FinclusiveKycStatus {
  NotSubmitted = 0,
  Submitted = 1,
  Accepted = 2,
  Rejected = 3,
  InReview = 4,
}

export enum RecoveryPhraseInOnboardingStatus {
  NotStarted = 'NotStarted',
  InProgress = 'InProgress',
  Completed = 'Completed',
}

/** The cards offered at the end of onboarding. */
export enum AdventureCardName {
  Add = 'add',
  Profile = 'profile',
  LearnPoints = 'learnPoints',
  Earn = 'earn',
}
