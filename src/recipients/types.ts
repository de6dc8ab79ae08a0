import type {
  AddressToDisplayName,
  AddressToE164Number,
  E164NumberToAddress,
  SecureSendPhoneNumberMapping,
} from 'src/identity/types'

export enum RecipientType {
  Address = 'Address',
  PhoneNumber = 'PhoneNumber',
  Nomspace = 'Nomspace',
  Merchant = 'Merchant',
}

/** Someone who can be paid. Records are values: two of them may stand for one person. */
export interface Recipient {
  recipientType: RecipientType
  /** In lower case. */
  address?: string
  e164PhoneNumber?: string
  /** The phone number as the user knows it. */
  displayNumber?: string
  name?: string
  /** The id of the device contact that the recipient was made from. */
  contactId?: string
  /** The picture: a local file or a web address. */
  thumbnailPath?: string
}

/** Whether a phone number or an address belongs to someone who uses the app. */
export enum RecipientVerificationStatus {
  UNVERIFIED = 0,
  VERIFIED = 1,
  UNKNOWN = 2,
}

export enum ImportContactsStatus {
  Failed = -1,
  Stopped = 0,
  Prepping = 1,
  Importing = 2,
  Processing = 3,
  Done = 5,
}

/** A recipient whose address has been settled. */
export type Payee = Recipient & { address: string }

/** By E.164 number, or by address in lower case. */
export type RecipientCache = Record<string, Recipient>

/** Everything the wallet knows that can put a name to an address. */
export interface RecipientInfo {
  addressToE164Number: AddressToE164Number
  e164NumberToAddress: E164NumberToAddress
  secureSendPhoneNumberMapping: SecureSendPhoneNumberMapping
  phoneRecipientCache: RecipientCache
  appRecipientCache: RecipientCache
  addressToDisplayName: AddressToDisplayName
}
