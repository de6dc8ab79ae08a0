import type { BaseTransaction } from 'src/chain/types'
import { Network } from 'src/web3/networks'
import type { Address, Hex } from 'viem'

/** Dapps give their numbers in hexadecimal, in decimal or as numbers. */
function toBigInt(value: unknown): bigint | undefined {
  if (typeof value === 'number' && Number.isInteger(value)) return toBigInt(`${BigInt(value)}`)
  if (typeof value !== 'string') return undefined
  if (!/^(0x[\da-f]+|\d+)$/i.test(value)) throw new Error(`Cannot convert ${value} to a BigInt`)
  return BigInt(value)
}

function toHex(field: string, value: unknown, form: RegExp) {
  if (value === undefined || value === null || value === '') return undefined
  if (typeof value !== 'string' || !form.test(value)) throw new Error(`Invalid "${field}"`)
  return value as Hex
}

/**
 * What the wallet takes of a dapp's transaction. It sets the prices itself, and any other field could
 * change what is signed, or the fee that is shown, behind the user's back. Without a nonce, or with zero,
 * the next free one is taken at signing.
 */
export function normalizeTransaction(
  asked: unknown,
  network: Network | undefined,
  from: string
): BaseTransaction {
  if (typeof asked !== 'object' || !asked) throw new Error('The request holds no transaction')
  const fields = asked as Record<string, unknown>
  const transaction = {
    // First, because the sheet shows the beginning. Without `to` it makes a contract.
    to: toHex('to', fields.to, /^0x[\da-f]{40}$/i),
    value: toBigInt(fields.value),
    data: toHex('data', fields.data ?? fields.input, /^0x([\da-f]{2})*$/i),
    from: from as Address,
    // On Celo the gas depends on the token that the wallet chooses for the fee.
    gas: network === Network.Celo ? undefined : toBigInt(fields.gas ?? fields.gasLimit),
    nonce: Number(toBigInt(fields.nonce) ?? 0) || undefined,
  }
  const given = Object.entries(transaction).filter(([, value]) => value !== undefined)
  return Object.fromEntries(given) as unknown as BaseTransaction
}
