// What replies are made of. Each is bounded: what passes can be stored, calculated with and drawn.
// This file loads valibot, so workflows reach their `api.ts` through `import()`.

import BigNumber from 'bignumber.js'
import { checked, type Schema } from 'src/api/checked'
import { Logger } from 'src/utils/Logger'
import { nameOf, oneLine, SHORT_TEXT_LENGTH, withoutTurns } from 'src/utils/text'
import { isRecord } from 'src/utils/types'
import { isWebAddress } from 'src/utils/webAddress'
import { getNetworkFromNetworkId, NetworkId } from 'src/web3/networks'
import * as v from 'valibot'

type Hex = `0x${string}`

const TAG = 'api/schemas'
const YEAR_2100 = Date.UTC(2100, 0)
/** The digits of the largest number that a contract can hold. */
const MOST_DIGITS = 78

export const textUpTo = (length: number) => v.pipe(v.string(), v.maxLength(length))
/** A title, an id. */
export const shortText = v.pipe(
  textUpTo(SHORT_TEXT_LENGTH),
  v.transform((text) => oneLine(text, SHORT_TEXT_LENGTH))
)
/** A description, a message. */
export const longText = v.pipe(textUpTo(10_000), v.transform(withoutTurns))
/** What somebody or something is called by others. */
export const name = v.pipe(textUpTo(10_000), v.transform(nameOf))

const textOrNumber = v.pipe(v.union([textUpTo(200), v.number()]), v.transform(String))

/** A decimal, sent as text or as a number; given as text without an exponent. */
export const signedAmount = v.pipe(
  textOrNumber,
  v.regex(/^-?(\d+\.?\d*|\.\d+)(e[+-]?\d{1,3})?$/i),
  v.transform((text) => new BigNumber(text)),
  v.check(({ e }) => e !== null && Math.abs(e) < MOST_DIGITS),
  v.transform((value) => value.toFixed())
)
/** The same, but not below zero: whole tokens, a price, a rate. */
export const amount = v.pipe(
  signedAmount,
  v.check((text) => !text.startsWith('-'))
)
/** A count of a token's smallest unit, as text that `BigInt` takes. */
export const units = v.pipe(
  v.union([v.string(), v.pipe(v.number(), v.safeInteger(), v.transform(String))]),
  v.regex(new RegExp(`^\\d{1,${MOST_DIGITS}}$`))
)
/** How many digits of a token's units stand after the point. */
export const decimals = v.pipe(v.number(), v.integer(), v.minValue(0), v.maxValue(255))

const hexText = (pattern: RegExp) =>
  v.pipe(
    v.string(),
    v.regex(pattern),
    v.transform((text) => text.toLowerCase() as Hex)
  )
/** Given in lower case, as are `hash` and `hex`. */
export const address = hexText(/^0x[\da-fA-F]{40}$/)
export const hash = hexText(/^0x[\da-fA-F]{64}$/)
/** The data of a call: at most the 128 kB that nodes take. */
export const hex = v.pipe(textUpTo(2 + 2 * 128 * 1024), hexText(/^0x[\da-fA-F]*$/))

/** Milliseconds since 1970. */
export const time = v.pipe(v.number(), v.minValue(0), v.maxValue(YEAR_2100))
/** A date as text, such as "2030-01-01T00:00:00.000Z"; it stays text. */
export const dateText = v.pipe(
  textUpTo(64),
  v.check((text) => v.is(time, Date.parse(text)))
)

/** An http or https address. */
export const webAddress = v.pipe(textUpTo(8192), v.check(isWebAddress))

export const networkId = v.enum(NetworkId)
/** A network id, ":", and a contract's address or "native"; given in lower case. */
export const tokenId = v.pipe(
  shortText,
  v.toLowerCase(),
  v.regex(/^[a-z-]+:(native|0x[\da-f]{40})$/),
  v.check((id) => !!getNetworkFromNetworkId(id.split(':')[0]))
)

/** A field that may be null or absent; both are given as undefined. */
export const maybe = <Output>(schema: Schema<Output>) =>
  v.optional(
    v.pipe(
      v.nullable(schema),
      v.transform((value) => value ?? undefined)
    )
  )

/** A field that one can do without, such as a picture: a bad value counts as none. */
export const ifValid = <Output>(schema: Schema<Output>) =>
  v.optional(v.fallback(v.optional(schema), undefined))

/** An object of any keys. Valibot's own objects and records take a list for one. */
export const anyRecord = v.custom<Record<string, unknown>>(isRecord)

/** The entries that pass. The others are logged, in one line however many they are. */
function goodEntries<Output>(schema: Schema<Output>, entries: unknown[], what: string): Output[] {
  const good: Output[] = []
  let firstError: unknown
  for (const entry of entries) {
    try {
      good.push(checked(schema, entry, what))
    } catch (error) {
      firstError ??= error
    }
  }
  if (firstError) {
    Logger.warn(
      TAG,
      `Dropped ${entries.length - good.length} of ${entries.length}`,
      `${firstError}`
    )
  }
  return good
}

/**
 * A list whose bad entries are logged and dropped. One with nothing but bad entries is a bad reply:
 * it doesn't say that there is nothing.
 * @param what names an entry in the log
 */
export const listOf = <Output>(entry: Schema<Output>, what: string): Schema<Output[]> =>
  v.pipe(
    v.array(v.unknown()),
    v.transform((entries) => ({ sent: entries.length, good: goodEntries(entry, entries, what) })),
    v.check(({ sent, good }) => sent === 0 || good.length > 0),
    v.transform(({ good }) => good)
  )

/** The same for an object that maps ids to entries. */
export const recordOf = <Output>(
  entry: Schema<Output>,
  what: string
): Schema<Record<string, Output>> =>
  v.pipe(
    anyRecord,
    v.transform((record): unknown => Object.entries(record)),
    listOf(v.tuple([v.pipe(shortText, v.notValue('__proto__')), entry]), what),
    v.transform((entries) => Object.fromEntries(entries) as Record<string, Output>)
  )
