import { weakMapMemoize } from '@reduxjs/toolkit'
import type { TFunction } from 'i18next'
import { APP_NAME } from 'src/config'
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

/** Whether one is easily taken for the other: at a glance nobody compares more than the shown characters, nor each. */
export function looksAlike(one: string, other: string) {
  const [shown, otherShown] = [one, other].map(formatShortenedAddress)
  return [...shown!].filter((character, index) => character !== otherShown![index]).length <= 2
}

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

/** Letters and digits, Cyrillic, Greek and hooked ones too, and below each the Latin letter for which it is taken. */
const TWINS =
  'L|Ɩ10×АВЕЅІЈКМНОРСТУХӀҺԀԜѴΑΒΕΖΗΙΚΜΝΟΡΤΥΧ' + 'ȺɃƁȻƇĐÐƉƊɆƑǤƓĦⱧƗŁȽⱠɈƘⱩŊƝȠØƟƤⱣɌⱤꞨŦƬƮȾɄƲⱲƳɎƵȤⱫ'
const TAKEN =
  'IIIIOXABESIJKMHOPCTYXIHDWVABEZHIKMNOPTYX' + 'ABBCCDDDDEFGGHHIIIIJKKNNNOOPPRRSTTTTUVWYYZZZ'

/** Two letters that look like one; an L is an I by then. */
const PAIRS: Record<string, string> = { RN: 'M', CI: 'D', VV: 'W' }

const lettersOf = (name: string) =>
  name
    .normalize('NFKD')
    .replaceAll('\u0345', '') // a speck below the line, whose capital is a letter
    .toUpperCase()
    .replace(/./gu, (letter) => TAKEN[TWINS.indexOf(letter)] ?? letter)
    .replace(/[^\p{Alphabetic}\p{N}]|[\u02b9-\u02ff\ua78b]/gu, '') // the vowel signs of many scripts are alphabetic, accents aren't
    .replace(/RN|CI|VV/g, (pair) => PAIRS[pair]!)

/**
 * The same for names that are easily taken for one another: letters and digits alone tell people apart, where there are
 * any.
 */
export const withoutForm = (name = '') =>
  lettersOf(name) || name.normalize('NFKD').replace(/[\s\p{DI}]/gu, '')

const wordsOf = (name: string) => name.split(/\s+/).flatMap((word) => lettersOf(word) || [])

/** Whether one name may pass for the other, as "Corner Shop Ltd" does for "Corner Shop". */
export function isLikeName(one: string, other = '') {
  if (withoutForm(one) === withoutForm(other)) return true
  const [fewer, more] = [wordsOf(one), wordsOf(other)].sort((a, b) => a.length - b.length)
  return !!fewer!.length && fewer!.every((word) => more!.includes(word))
}

const OWN_NAME = withoutForm(APP_NAME)

/** The scripts that many people write today. In some of the others whole words look Latin. */
const EVERYDAY =
  'Latin Greek Cyrillic Armenian Georgian Hebrew Arabic Thaana Ethiopic Devanagari Bengali Gurmukhi Gujarati ' +
  'Oriya Tamil Telugu Kannada Malayalam Sinhala Thai Lao Tibetan Myanmar Khmer Han Bopomofo Hiragana Katakana ' +
  'Hangul Common Inherited'
const RARE_LETTER = new RegExp(`(?![${EVERYDAY.replace(/(\w+) ?/g, '\\p{sc=$1}')}])\\p{L}`, 'u')

const namesOf = weakMapMemoize(
  (contacts: RecipientCache) =>
    new Set(Object.values(contacts).flatMap(({ name }) => withoutForm(name) || []))
)

/** Phonetic letters have no capital, but for some; four of these look like a, g, I and R. */
const PHONETIC = /(?!\p{CWCM})\p{sc=Latin}|[ɑɡɪʀⱭꞬꞮƦ]/u

/** In many scripts some letter or digit looks Latin. East Asian ones and Thai part no words: "LINE株式会社". */
const FOREIGN =
  /(?!\d)\p{N}|[^\p{sc=Latin}\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\p{sc=Hangul}\p{sc=Thai}\p{sc=Common}\p{sc=Inherited}]/u

/** Whether a word has letters among its everyday Latin ones that are easily taken for such. */
const mixesAlphabets = (name: string) =>
  !!name
    .normalize('NFKC')
    .match(/[\p{L}\p{M}\p{N}\p{DI}]+/gu) // what nobody sees parts no words
    ?.some((word) => PHONETIC.test(word) || (/\p{sc=Latin}/u.test(word) && FOREIGN.test(word)))

/** Whether somebody hides behind the wallet's own name, or behind letters that deceive or that hardly anybody can read. */
export const isDisguise = (name: string) =>
  RARE_LETTER.test(name) || mixesAlphabets(name) || withoutForm(name).includes(OWN_NAME)

/** A whole name that reads as an address, or as a number of which some digits are letters. */
const DIGITS_AND_TWINS = /^(?:OX[\dA-FOI]{4,}|(?=(?:\D*\d){3})[\dOISBZ]{7,})$/

/** As the wallet calls those of whom it knows no name, and as those go by whom the name service knows. */
function readsLikeId(name: string) {
  const visible = name.normalize('NFKD').replace(/[\p{DI}\p{M}]/gu, '')
  const characters = visible.replace(/[^\p{L}\p{N}]/gu, '') // however they are grouped
  return (
    /[0o]x[\da-f]{4}|(?:\d\D{0,2}){7}/i.test(characters) ||
    DIGITS_AND_TWINS.test(withoutForm(name)) ||
    /nomspace|\.\s*nom\b/i.test(visible)
  )
}

/** By which name somebody of `appRecipientCache` was paid, if by any but a contact's. */
export const getPaidName = ({ recipientType, name, claimedName }: Recipient) =>
  recipientType === RecipientType.Nomspace ? name : claimedName

/** As which contact somebody is paid, or was: older versions kept the contact itself. */
export const getContactName = ({ contactId, name, contactName }: Recipient) =>
  contactName ?? (contactId ? name : undefined)

/** What somebody calls themselves, unless they pass for somebody else by it, such as a contact. */
export function readClaim(name: string | undefined, { phoneRecipientCache }: RecipientInfo) {
  const isDeceptive =
    !!name &&
    (isDisguise(name) || readsLikeId(name) || namesOf(phoneRecipientCache).has(withoutForm(name)))
  return isDeceptive ? undefined : name
}

/**
 * What the wallet itself calls an address. Who was paid keeps the name that they claimed then. A contact's name and
 * number stand over it only when the number leads to that wallet alone, or the owner has confirmed it.
 * @param address in lower case.
 * @param defaultName serves when the wallet knows no name, as the thumbnail does for the picture.
 */
export function getRecipientFromAddress(
  address: string,
  info: RecipientInfo,
  defaultName?: string | null,
  defaultThumbnail?: string | null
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
  return {
    address,
    name,
    claimedName: name ? undefined : readClaim(paid?.claimedName, info),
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
