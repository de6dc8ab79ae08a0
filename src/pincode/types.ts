export interface PincodeEnterParams {
  onSuccess?: (pin: string) => void
  /** The screen has closed without a PIN. */
  onCancel?: () => void
  /** Whether the PIN must be that of the account. */
  withVerification?: boolean
  /** The account to check the PIN against when the app's state has none. */
  account?: string
  onShow?: () => void
  /** Has the last word on a PIN that isn't verified. */
  judgePin?: PinJudge
  /** Reads the PIN by biometry. */
  readPin?: () => Promise<string>
}

export interface PincodeSetParams {
  /** Replaces the PIN of a wallet, instead of choosing the first one. */
  changePin?: boolean
  // The screen sets these itself, for its header.
  choseToRestoreAccount?: boolean
  registrationStep?: { step: number; totalSteps: number }
}

/** What to show when a PIN isn't taken yet. */
export interface PinObjection {
  /** Stays while the next PIN is typed, as does the subtitle. */
  title?: string
  subtitle?: string
  errorText?: string
}

/** Null lets the PIN pass. */
export type PinJudge = (pin: string) => Promise<PinObjection | null>
