import { ErrorMessages } from 'src/alert/ErrorMessages'
import {
  AddressValidationType,
  type E164NumberToAddress,
  type SecureSendPhoneNumberMapping,
} from 'src/identity/types'
import type { Recipient, RecipientInfo } from 'src/recipients/types'
import { Logger } from 'src/utils/Logger'
import { withoutGaps } from 'src/web3/address'

const lastFour = (address: string) => address.slice(-4).toLowerCase()

/** The addresses that a number may stand for, in lower case. */
export const candidatesOf = (listed: string[], requesterAddress?: string) => [
  ...new Set(
    [...listed, ...(requesterAddress ? [requesterAddress] : [])].map((each) => each.toLowerCase())
  ),
]

export const getAddressValidationType = (
  { e164PhoneNumber = '' }: Recipient,
  mapping: SecureSendPhoneNumberMapping
) => mapping[e164PhoneNumber]?.addressValidationType ?? AddressValidationType.NONE

/** The address that the payer has confirmed for the recipient's number. */
export const getSecureSendAddress = (
  { e164PhoneNumber = '' }: Recipient,
  mapping: SecureSendPhoneNumberMapping
) => mapping[e164PhoneNumber]?.address

/** The wallets that a number is known to lead to, or led to when an older version looked it up. */
export const knownAddressesOf = (
  e164Number: string,
  {
    e164NumberToAddress,
    addressToE164Number,
    secureSendPhoneNumberMapping,
  }: Pick<
    RecipientInfo,
    'e164NumberToAddress' | 'addressToE164Number' | 'secureSendPhoneNumberMapping'
  >
) =>
  secureSendPhoneNumberMapping[e164Number]?.knownAddresses ?? [
    ...(e164NumberToAddress[e164Number] ?? []),
    ...Object.keys(addressToE164Number).filter((each) => addressToE164Number[each] === e164Number),
  ]

/** How much of the address the payer must confirm, now that the number has these candidates. */
export function checkIfValidationRequired(
  knownAddresses: string[],
  candidates: string[],
  ownAddress: string,
  mapping: SecureSendPhoneNumberMapping,
  e164Number: string
): AddressValidationType {
  const confirmed = mapping[e164Number]?.address
  const known = candidatesOf(knownAddresses, confirmed)
  // Who has confirmed one wallet has ruled out the others, also when one of them is the last that is left.
  const isOneMeant = confirmed ? candidates.includes(confirmed) : candidates.length === 1
  // Numbers get new owners. Only the first wallet that a number ever has is taken on trust.
  const hasNoNews = !known.length || candidates.every((each) => known.includes(each))
  if (!candidates.length || (isOneMeant && hasNoNews)) return AddressValidationType.NONE

  Logger.debug('identity/secureSend', 'Address needs to be validated by user')
  const ends = [ownAddress, ...candidatesOf([...candidates, ...known])].map(lastFour)
  return new Set(ends).size === ends.length
    ? AddressValidationType.PARTIAL
    : AddressValidationType.FULL
}

/** The one candidate that the payer has named. Its errors' messages are of `ErrorMessages`. */
export function validateAndReturnMatch(
  input: string,
  candidates: string[],
  ownAddress: string,
  type: AddressValidationType
): string {
  const typed = withoutGaps(input).toLowerCase()
  const isFull = type === AddressValidationType.FULL
  const fits = (address: string) => address.toLowerCase().endsWith(typed)

  if (!(isFull ? /^0x[\da-z]{40}$/ : /^[\da-z]{4}$/).test(typed)) {
    throw new Error(
      isFull
        ? ErrorMessages.ADDRESS_VALIDATION_FULL_POORLY_FORMATTED
        : ErrorMessages.ADDRESS_VALIDATION_PARTIAL_POORLY_FORMATTED
    )
  }
  if (fits(ownAddress)) {
    throw new Error(
      isFull
        ? ErrorMessages.ADDRESS_VALIDATION_FULL_OWN_ADDRESS
        : ErrorMessages.ADDRESS_VALIDATION_PARTIAL_OWN_ADDRESS
    )
  }
  const [match, another] = candidates.filter(fits)
  if (!match || another) throw new Error(ErrorMessages.ADDRESS_VALIDATION_NO_MATCH)
  return match.toLowerCase()
}

/** The one of its wallets that a number stands for: the one that the payer has confirmed, else the only one. */
export function getAddressFromPhoneNumber(
  e164Number: string,
  known: E164NumberToAddress,
  mapping: SecureSendPhoneNumberMapping
): string | undefined {
  const listed = known[e164Number] ?? []
  const { address, addressValidationType: question = AddressValidationType.NONE } =
    mapping[e164Number] ?? {}
  const isClear = listed.length === 1 && question === AddressValidationType.NONE
  return listed.find((wallet) => (address ? wallet === address : isClear))
}
