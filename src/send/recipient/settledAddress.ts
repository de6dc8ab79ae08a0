import { getAddressFromPhoneNumber, getAddressValidationType } from 'src/identity/secureSend'
import {
  AddressValidationType,
  type E164NumberToAddress,
  type SecureSendPhoneNumberMapping,
} from 'src/identity/types'
import { type Recipient, RecipientType } from 'src/recipients/types'

/** The address at which a payee is paid; nothing when the payer must first confirm one. */
export function settledAddress(
  recipient: Recipient,
  known: E164NumberToAddress,
  mapping: SecureSendPhoneNumberMapping
): string | undefined {
  const { address, e164PhoneNumber, recipientType } = recipient
  if (recipientType !== RecipientType.PhoneNumber || !e164PhoneNumber) return address
  if (getAddressValidationType(recipient, mapping) !== AddressValidationType.NONE) return undefined
  return getAddressFromPhoneNumber(e164PhoneNumber, known, mapping)
}
