import { typedDataOf } from 'src/walletConnect/requestParams'
import {
  concat,
  getTypesForEIP712Domain,
  type Hex,
  hashDomain,
  hashStruct,
  keccak256,
  validateTypedData,
} from 'viem'

/** What the library's check refuses and other wallets sign: "uint" without its size, a number in a text's place. */
const inStrictForm = (key: string, value: unknown) => {
  if (typeof value === 'number') return `${value}`
  const isType = key === 'type' && typeof value === 'string'
  return isType ? value.replace(/^u?int(?=\[|$)/, '$&256') : value
}

/**
 * What is signed of typed data; throws when they aren't sound. As in other wallets, a type is hashed under the name
 * that the dapp gives it, and a number in a text's place as its bytes.
 */
export function typedDataHash(signed: unknown): Hex {
  const { domain, types: given, primaryType, message } = typedDataOf(signed)
  const data = { domain: domain ?? {}, types: given, primaryType, message }
  const types = { EIP712Domain: getTypesForEIP712Domain(data), ...given }
  validateTypedData(JSON.parse(JSON.stringify({ ...data, types }), inStrictForm))
  const parts = [hashDomain({ domain: data.domain, types })]
  if (primaryType !== 'EIP712Domain') parts.push(hashStruct({ data: message, primaryType, types }))
  return keccak256(concat(['0x1901', ...parts]))
}
