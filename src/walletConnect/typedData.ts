import { safeJsonParse } from 'src/platform/safeJson'
import {
  concat,
  getTypesForEIP712Domain,
  type Hex,
  hashDomain,
  hashStruct,
  keccak256,
  validateTypedData,
} from 'viem'

/** Each takes its time to hash, also an empty one. */
const MOST_VALUES = 5000
/** In letters. They are hashed anew for each type in use. */
const LONGEST_TYPES = 10_000

type Values = Record<string, unknown>
type Types = Record<string, { name: string; type: string }[]>

/**
 * What is signed of typed data, which come as JSON or as an object, and nothing else that a dapp puts there. A number
 * of any length stays exact. Throws when they would take long to hash.
 */
export function typedDataOf(signed: unknown) {
  const given = typeof signed === 'string' ? safeJsonParse(signed) : signed
  const { primaryType, message } = given
  const domain = given.domain ?? {}
  const all: Types = { EIP712Domain: getTypesForEIP712Domain({ domain }), ...given.types }

  const types: Types = {}
  const takeType = (type: string) => {
    const name = type.split('[')[0]!
    if (types[name] || !all[name]) return
    const fields = all[name].map((field) => ({ name: field.name, type: field.type }))
    // Its value, however long, would be hashed each time.
    if (new Set(fields.map((field) => field.name)).size < fields.length)
      throw new Error('A field twice')
    types[name] = fields
    for (const field of fields) takeType(field.type)
  }
  takeType(primaryType)
  takeType('EIP712Domain')
  if (JSON.stringify(types).length > LONGEST_TYPES) throw new Error('Too long types')

  let values = 0
  const take = (type: string, value: unknown): unknown => {
    if (++values > MOST_VALUES) throw new Error('Too many values')
    const fields = types[type]
    if (fields && value) {
      return Object.fromEntries(
        fields.map((field) => [field.name, take(field.type, (value as Values)[field.name])])
      )
    }
    const itemType = type.slice(0, type.lastIndexOf('['))
    return Array.isArray(value) ? value.map((item) => take(itemType, item)) : value
  }
  // In this order, because the sheet shows the beginning.
  return {
    primaryType: primaryType as string,
    message: (primaryType === 'EIP712Domain' ? {} : take(primaryType, message)) as Values,
    domain: take('EIP712Domain', domain) as Values,
    types,
  }
}

/** What the library's check refuses and other wallets sign: "uint" without its size, a number in a text's place. */
const inStrictForm = (key: string, value: unknown) => {
  if (typeof value === 'number') return `${value}`
  const isType = key === 'type' && typeof value === 'string'
  return isType ? value.replace(/^u?int(?=\[|$)/, '$&256') : value
}

/**
 * The hash that is signed of typed data; throws when they aren't sound. As in other wallets, a type is hashed under the
 * name that the dapp gives it, and a number in a text's place as its bytes.
 */
export function typedDataHash(signed: unknown): Hex {
  const data = typedDataOf(signed)
  const { domain, types, primaryType, message } = data
  validateTypedData(JSON.parse(JSON.stringify(data), inStrictForm))
  const parts = [hashDomain({ domain, types })]
  if (primaryType !== 'EIP712Domain') parts.push(hashStruct({ data: message, primaryType, types }))
  return keccak256(concat(['0x1901', ...parts]))
}
