export enum PhoneNumberVerificationStatus {
  /** The code at hand has no verdict yet. */
  NONE = 0,
  SUCCESSFUL = 1,
  FAILED = 2,
}
