import { ApiError, isVerdict } from 'src/api/ApiError'

export enum PhoneNumberVerificationStatus {
  /** The code at hand has no verdict yet. */
  NONE = 0,
  SUCCESSFUL = 1,
  /** The service has refused the code. */
  FAILED = 2,
  /** The service could not say whether the code is right. */
  UNCHECKED = 3,
}

/** What the failure of a check says of the code. */
export const statusAfter = (error: Error) =>
  error instanceof ApiError && isVerdict(error.status)
    ? PhoneNumberVerificationStatus.FAILED
    : PhoneNumberVerificationStatus.UNCHECKED
