import { shortText } from 'src/api/schemas'
import { DEEP_LINK_URL_SCHEME } from 'src/config'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { isE164NumberStrict } from 'src/utils/phoneNumbers'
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
  displayName: v.optional(shortText),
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

function readQuery(url: string): Record<string, unknown> {
  const query = new URLSearchParams(/\?([^#]*)/.exec(url)?.[1])
  const values = [...query.keys()].map((key) => {
    const all = query.getAll(key)
    return [key, all.length > 1 ? all : all[0]]
  })
  return Object.fromEntries(values)
}

/** Reads only the query, of any text. */
export const uriDataFromUrl = (url: string): UriData => uriDataFromJson(readQuery(decodeURI(url)))

/** The path of the wallet's own links begins so. */
const PAY_LINK = /^[^?]*:\/\/[^/?]+\/pay/

/** An address as other wallets write it: the text's first, after nothing but a chain, before nothing but values. */
const WALLET_CODE = /^(?:(?!0x)[^/?])*(0x[\da-f]{40})(?:@\w+)?(?:\?.*)?$/i

/** It begins with a contract's address, which must never be paid. A transfer alone names a payee. */
const CALL = /0x[\da-f]{40}(?:@\w+)?\/(?!transfer\?)|\b(?:function|data)=/i

/** Small and capital letters tell when one of an address's characters is wrong. */
const hasSlip = (address: string) =>
  !/^0[xX]([\da-f]*|[\dA-F]*)$/.test(address) && !isAddress(address)

/** What a scanned, pasted or typed text asks for. Throws when it doesn't tell for sure whom to pay. */
export function readPayment(text: string): UriData {
  const code = withoutGaps(text)
  if (code.match(/0x[\da-f]{40}\b/gi)?.some(hasSlip)) throw new Error('An address has a slip')
  if (PAY_LINK.test(code)) return uriDataFromUrl(text.trim())
  // Another wallet's code tells only whom to pay: its amount may be of any token.
  if (CALL.test(code)) throw new Error('The code asks for no payment')
  return uriDataFromJson({ address: readQuery(code).address ?? WALLET_CODE.exec(code)?.[1] })
}
