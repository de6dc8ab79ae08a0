import type {
  AddressToDisplayName,
  AddressToE164Number,
  AddressValidationType,
  E164NumberToAddress,
} from 'src/identity/types'
import type { ImportContactsStatus, Recipient } from 'src/recipients/types'

export enum Actions {
  SET_SEEN_VERIFICATION_NUX = 'IDENTITY/SET_SEEN_VERIFICATION_NUX',
  UPDATE_E164_PHONE_NUMBER_ADDRESSES = 'IDENTITY/UPDATE_E164_PHONE_NUMBER_ADDRESSES',
  UPDATE_KNOWN_ADDRESSES = 'IDENTITY/UPDATE_KNOWN_ADDRESSES',
  FETCH_ADDRESSES_AND_VALIDATION_STATUS = 'IDENTITY/FETCH_ADDRESSES_AND_VALIDATION_STATUS',
  END_FETCHING_ADDRESSES = 'IDENTITY/END_FETCHING_ADDRESSES',
  IMPORT_CONTACTS = 'IDENTITY/IMPORT_CONTACTS',
  UPDATE_IMPORT_CONTACT_PROGRESS = 'IDENTITY/UPDATE_IMPORT_CONTACT_PROGRESS',
  CANCEL_IMPORT_CONTACTS = 'IDENTITY/CANCEL_IMPORT_CONTACTS',
  END_IMPORT_CONTACTS = 'IDENTITY/END_IMPORT_CONTACTS',
  VALIDATE_RECIPIENT_ADDRESS = 'IDENTITY/VALIDATE_RECIPIENT_ADDRESS',
  VALIDATE_RECIPIENT_ADDRESS_SUCCESS = 'IDENTITY/VALIDATE_RECIPIENT_ADDRESS_SUCCESS',
  VALIDATE_RECIPIENT_ADDRESS_RESET = 'IDENTITY/VALIDATE_RECIPIENT_ADDRESS_RESET',
  REQUIRE_SECURE_SEND = 'IDENTITY/REQUIRE_SECURE_SEND',
  FETCH_ADDRESS_VERIFICATION_STATUS = 'IDENTITY/FETCH_ADDRESS_VERIFICATION_STATUS',
  ADDRESS_VERIFICATION_STATUS_RECEIVED = 'IDENTITY/ADDRESS_VERIFICATION_STATUS_RECEIVED',
  CONTACTS_SAVED = 'IDENTITY/CONTACTS_SAVED',
  STORED_PASSWORD_REFRESHED = 'IDENTITY/STORED_PASSWORD_REFRESHED',
}

/** @param status true: the user has started, skipped or put off the verification of a phone number. */
export const setHasSeenVerificationNux = (status: boolean) => ({
  type: Actions.SET_SEEN_VERIFICATION_NUX as const,
  status,
})

export const updateE164PhoneNumberAddresses = (
  e164NumberToAddress: E164NumberToAddress,
  addressToE164Number: AddressToE164Number
) => ({
  type: Actions.UPDATE_E164_PHONE_NUMBER_ADDRESSES as const,
  e164NumberToAddress,
  addressToE164Number,
})

export const updateKnownAddresses = (knownAddresses: AddressToDisplayName) => ({
  type: Actions.UPDATE_KNOWN_ADDRESSES as const,
  knownAddresses,
})

export const fetchAddressesAndValidate = (e164Number: string, requesterAddress?: string) => ({
  type: Actions.FETCH_ADDRESSES_AND_VALIDATION_STATUS as const,
  e164Number,
  requesterAddress,
})

export const endFetchingAddresses = (e164Number: string, lastFetchSuccessful: boolean) => ({
  type: Actions.END_FETCHING_ADDRESSES as const,
  e164Number,
  lastFetchSuccessful,
})

export const importContacts = () => ({ type: Actions.IMPORT_CONTACTS as const })

export const updateImportContactsProgress = (
  status?: ImportContactsStatus,
  current?: number,
  total?: number
) => ({ type: Actions.UPDATE_IMPORT_CONTACT_PROGRESS as const, status, current, total })

export const endImportContacts = (success: boolean) => ({
  type: Actions.END_IMPORT_CONTACTS as const,
  success,
})

export const validateRecipientAddress = (
  userInputOfFullAddressOrLastFourDigits: string,
  addressValidationType: AddressValidationType,
  recipient: Recipient,
  requesterAddress?: string
) => ({
  type: Actions.VALIDATE_RECIPIENT_ADDRESS as const,
  userInputOfFullAddressOrLastFourDigits,
  addressValidationType,
  recipient,
  requesterAddress,
})

export const validateRecipientAddressSuccess = (e164Number: string, validatedAddress: string) => ({
  type: Actions.VALIDATE_RECIPIENT_ADDRESS_SUCCESS as const,
  e164Number,
  validatedAddress,
})

export const validateRecipientAddressReset = (e164Number: string) => ({
  type: Actions.VALIDATE_RECIPIENT_ADDRESS_RESET as const,
  e164Number,
})

export const requireSecureSend = (
  e164Number: string,
  addressValidationType: AddressValidationType
) => ({ type: Actions.REQUIRE_SECURE_SEND as const, e164Number, addressValidationType })

export const fetchAddressVerification = (address: string) => ({
  type: Actions.FETCH_ADDRESS_VERIFICATION_STATUS as const,
  address,
})

export const addressVerificationStatusReceived = (address: string, addressVerified: boolean) => ({
  type: Actions.ADDRESS_VERIFICATION_STATUS_RECEIVED as const,
  address,
  addressVerified,
})

/** @param hash of the contact list that was uploaded. */
export const contactsSaved = (hash: string) => ({ type: Actions.CONTACTS_SAVED as const, hash })

export const storedPasswordRefreshed = () => ({
  type: Actions.STORED_PASSWORD_REFRESHED as const,
})

export type ActionTypes = ReturnType<
  | typeof setHasSeenVerificationNux
  | typeof updateE164PhoneNumberAddresses
  | typeof updateKnownAddresses
  | typeof fetchAddressesAndValidate
  | typeof endFetchingAddresses
  | typeof importContacts
  | typeof updateImportContactsProgress
  | typeof endImportContacts
  | typeof validateRecipientAddress
  | typeof validateRecipientAddressSuccess
  | typeof validateRecipientAddressReset
  | typeof requireSecureSend
  | typeof fetchAddressVerification
  | typeof addressVerificationStatusReceived
  | typeof contactsSaved
  | typeof storedPasswordRefreshed
>
