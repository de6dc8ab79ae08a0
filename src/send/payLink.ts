import { name, shortText } from 'src/api/schemas'
import { DEEP_LINK_URL_SCHEME, UNIVERSAL_LINK_ORIGIN } from 'src/config'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { isE164NumberStrict } from 'src/utils/phoneNumbers'
import { withoutInvisible } from 'src/utils/text'
import { isValidAddress, withoutGaps } from 'src/web3/address'
import * as v from 'valibot'
import { getAddress, isAddress } from 'viem'

export const AddressType = v.pipe(
  v.string(),
  v.check((text) => isValidAddress(text), 'is not a valid address'),
  v.transform((text): string => getAddress(text.toLowerCase()))
)

export const E164PhoneNumberType = v.pipe(
  v.string(),
  v.check(isE164NumberStrict, 'is not a valid e164 number')
)

export const UriDataType = v.object({
  address: AddressType,
  displayName: v.optional(name),
  e164PhoneNumber: v.optional(E164PhoneNumberType),
  currencyCode: v.optional(v.enum(LocalCurrencyCode)),
  /** In `currencyCode`. */
  amount: v.optional(shortText),
  /** A symbol. */
  token: v.optional(shortText),
})

/** What a pay link asks for. */
export type UriData = v.InferOutput<typeof UriDataType>

export const stripUndefined = (data: UriData) =>
  Object.fromEntries(Object.entries(data).filter(([, value]) => value !== undefined))

/** The link is encoded twice, as all those are that people have already. */
export const urlFromUriData = (data: UriData, path = 'pay') =>
  encodeURI(`${DEEP_LINK_URL_SCHEME}://wallet/${path}?${new URLSearchParams(stripUndefined(data))}`)

/** Its error names the field and never the value, which may be a name or a number. */
export function uriDataFromJson(values: object): UriData {
  const { success, output, issues } = v.safeParse(UriDataType, values, { abortEarly: true })
  if (success) return output
  const [issue] = issues
  throw new Error(
    issue.type === 'check' ? issue.message : `Invalid value of ${v.getDotPath(issue)}`
  )
}

/** Reads only the query, of any text. */
export const uriDataFromUrl = (url: string): UriData => uriDataFromJson(readQuery(decodeURI(url)))

function readQuery(url: string): Record<string, unknown> {
  const query = new URLSearchParams(/\?([^#]*)/.exec(url)?.[1])
  const values = [...query.keys()].map((key) => {
    const all = query.getAll(key)
    return [key, all.length > 1 ? all : all[0]]
  })
  return Object.fromEntries(values)
}

const OWN_LINKS = [`${DEEP_LINK_URL_SCHEME}://wallet`, UNIVERSAL_LINK_ORIGIN]

const isOfWallet = (text: string) =>
  OWN_LINKS.some((start) => start && text.trim().startsWith(`${start}/pay`))

/** An address as other wallets write it: the text's first, after nothing but a chain, before nothing but values. */
const WALLET_CODE = /^(?:(?!0x)[^/?])*(0x[\da-f]{40})(?:@\w+)?(?:\?.*)?$/i

/** It begins with a contract's address, which must never be paid. A transfer alone names a payee. */
const CALL = /0x[\da-f]{40}(?:@\w+)?\/(?!transfer\?)|\b(?:function|data)=/i

/** Small and capital letters tell when one of an address's characters is wrong. */
const hasSlip = (address: string) =>
  !/^0[xX]([\da-f]*|[\dA-F]*)$/.test(address) && !isAddress(address)

/**
 * What a scanned, pasted or typed text asks for. Throws when it doesn't tell for sure whom to pay.
 * @param isOwnLink it is a link of this wallet's, as all are that have opened it.
 */
export function readPayment(text: string, isOwnLink = isOfWallet(text)): UriData {
  const link = withoutInvisible(text).trim()
  const code = withoutGaps(link)
  if (code.match(/0x[\da-f]{40}\b/gi)?.some(hasSlip)) throw new Error('An address has a slip')
  if (isOwnLink) return uriDataFromUrl(link)
  if (CALL.test(code)) throw new Error('The code asks for no payment')
  const payee = uriDataFromJson({
    address: readQuery(code).address ?? WALLET_CODE.exec(code)?.[1],
  })
  try {
    const data = uriDataFromJson({ ...readQuery(decodeURI(link)), ...payee })
    // Without a currency another wallet's amount may be of any token.
    return data.currencyCode ? data : { ...data, amount: undefined }
  } catch {
    // Another wallet may mean something else by our keys; whom to pay is clear all the same.
    return payee
  }
}
