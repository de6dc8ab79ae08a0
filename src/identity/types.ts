/** How much of a payee's address the sender must confirm before paying a phone number. */
export enum AddressValidationType {
  FULL = 'full',
  /** The last 4 characters. */
  PARTIAL = 'partial',
  NONE = 'none',
}

/** What is known about sending to one phone number. */
export interface SecureSendDetails {
  /** The address that the sender confirmed, in lower case. */
  address?: string
  addressValidationType?: AddressValidationType
  /** Whether the last confirmation succeeded. */
  validationSuccessful?: boolean
  isFetchingAddresses?: boolean
  lastFetchSuccessful?: boolean
}

export type SecureSendPhoneNumberMapping = Record<string, SecureSendDetails | undefined>

/** By address in lower case; a key without a value stands for a lookup under way. */
export type AddressToE164Number = Record<string, string | null | undefined>

/** By number: its addresses at the last lookup that succeeded, null when it had none. */
export type E164NumberToAddress = Record<string, string[] | null | undefined>

/** Payees that are known, but not from the user's contacts. */
export type AddressToDisplayName = Record<
  string,
  { name: string; imageUrl: string | null; isCeloRewardSender?: boolean } | undefined
>

/** By address: whether it has a verified number, a key without a value while that is being asked. */
export type AddressToVerificationStatus = Record<string, boolean | undefined>
