import { weakMapMemoize } from '@reduxjs/toolkit'
import type { TFunction } from 'i18next'
import { getAddressFromPhoneNumber } from 'src/identity/secureSend'
import type { AddressToVerificationStatus, E164NumberToAddress } from 'src/identity/types'
import {
  type Payee,
  type Recipient,
  type RecipientCache,
  type RecipientInfo,
  RecipientType,
  RecipientVerificationStatus,
} from 'src/recipients/types'
import { quoted } from 'src/utils/text'

export const recipientHasNumber = (
  recipient?: Recipient | null
): recipient is Recipient & { e164PhoneNumber: string } => !!recipient?.e164PhoneNumber

export const recipientHasAddress = (recipient?: Recipient | null): recipient is Payee =>
  !!recipient?.address

/** Whether they go by a name, be it a claimed one. Else their number or address stands for it. */
export const recipientHasName = ({ name, claimedName }: Recipient) => !!(name || claimedName)

/** Whether two records stand for the same payee. No screen asks so far, but others build on it. */
export const areRecipientsEquivalent = (a: Recipient, b: Recipient): boolean =>
  a === b ||
  (recipientHasNumber(a) && a.e164PhoneNumber === b.e164PhoneNumber) ||
  (recipientHasAddress(a) && a.address === b.address)

export const formatShortenedAddress = (address: string) =>
  `${address.slice(0, 6)}...${address.slice(-4)}`

export function getDisplayName(
  { name, claimedName, displayNumber, e164PhoneNumber, address }: Recipient,
  t: TFunction
): string {
  return (
    name ||
    quoted(claimedName) ||
    displayNumber ||
    e164PhoneNumber ||
    (address ? t('feedItemAddress', { address: formatShortenedAddress(address) }) : t('unknown'))
  )
}

/** What stands under a recipient's name. */
export const getDisplayDetail = (recipient: Recipient) =>
  recipientHasNumber(recipient)
    ? recipient.displayNumber || recipient.e164PhoneNumber
    : `${recipient.address?.slice(2, 17) ?? ''}...`

/** The same for names that are easily taken for one another: letters and digits alone tell people apart. */
const withoutForm = (name: string) =>
  name
    .normalize('NFKD')
    .replace(/[^\p{Alphabetic}\p{N}]/gu, '') // the vowel signs of many scripts are alphabetic, accents aren't
    .toUpperCase()

const namesOf = weakMapMemoize(
  (contacts: RecipientCache) =>
    new Set(Object.values(contacts).flatMap(({ name }) => withoutForm(name ?? '') || []))
)

/** Whether a word has Cyrillic or Greek letters among its Latin ones: many of them look the same. */
const mixesAlphabets = (name: string) =>
  !!name
    .match(/[\p{L}\p{M}\p{DI}]+/gu) // what nobody sees parts no words
    ?.some((word) => /\p{sc=Latin}/u.test(word) && /[\p{sc=Cyrillic}\p{sc=Greek}]/u.test(word))

/**
 * What the wallet itself calls an address. A contact's name and number stand over it only when the number leads to
 * that wallet alone, or the owner has confirmed it.
 * @param address in lower case.
 * @param defaultName serves when the wallet knows no name, as the thumbnail does for the picture.
 * @param claimed what the payee calls themselves now; else it is what they did when they were paid. Nobody goes by a
 *     contact's name that way.
 */
export function getRecipientFromAddress(
  address: string,
  info: RecipientInfo,
  defaultName?: string | null,
  defaultThumbnail?: string | null,
  claimed?: string
): Payee {
  const number = info.addressToE164Number[address] ?? ''
  const wallet = getAddressFromPhoneNumber(
    number,
    info.e164NumberToAddress,
    info.secureSendPhoneNumberMapping
  )
  const e164PhoneNumber = wallet === address ? number : undefined
  const contact = e164PhoneNumber ? info.phoneRecipientCache[e164PhoneNumber] : undefined
  const paid = info.appRecipientCache[address]
  const registeredName = paid?.recipientType === RecipientType.Nomspace ? paid.name : undefined
  const known = info.addressToDisplayName[address]
  const name = contact?.name || registeredName || known?.name || defaultName || undefined
  const claimedName = name ? undefined : claimed || paid?.claimedName
  const isDeceptive =
    !!claimedName &&
    (mixesAlphabets(claimedName) || namesOf(info.phoneRecipientCache).has(withoutForm(claimedName)))
  return {
    address,
    name,
    claimedName: isDeceptive ? undefined : claimedName,
    thumbnailPath: known?.imageUrl || defaultThumbnail || undefined,
    contactId: contact?.contactId,
    e164PhoneNumber,
    displayNumber: contact?.displayNumber,
    recipientType: RecipientType.Address,
  }
}

export function getRecipientVerificationStatus(
  { recipientType, e164PhoneNumber, address }: Recipient,
  e164NumberToAddress: E164NumberToAddress,
  addressToVerificationStatus: AddressToVerificationStatus
): RecipientVerificationStatus {
  const answer =
    recipientType === RecipientType.PhoneNumber && e164PhoneNumber
      ? e164NumberToAddress[e164PhoneNumber]
      : addressToVerificationStatus[address ?? '']
  if (answer === undefined) return RecipientVerificationStatus.UNKNOWN
  return answer ? RecipientVerificationStatus.VERIFIED : RecipientVerificationStatus.UNVERIFIED
}
