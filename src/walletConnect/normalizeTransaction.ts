import type { BaseTransaction } from 'src/chain/types'
import { callsOf } from 'src/walletConnect/questions'
import { walletConnectChainIdToNetwork } from 'src/web3/networkConfig'
import { Network } from 'src/web3/networks'
import { type Address, type Hex, isAddress } from 'viem'

const isAbsent = (value: unknown) => value === undefined || value === null

/** Dapps give their numbers in hexadecimal, in decimal or as numbers. One without digits is none. */
function toBigInt(field: string, value: unknown): bigint | undefined {
  if (isAbsent(value) || value === '0x') return undefined
  const text = Number.isInteger(value) ? `${BigInt(value as number)}` : value
  if (typeof text !== 'string' || !/^(0x[\da-f]+|\d+)$/i.test(text)) {
    throw new Error(`Invalid "${field}"`)
  }
  return BigInt(text)
}

function toHex(field: string, value: unknown, form: RegExp): Hex | undefined {
  if (isAbsent(value) || value === '') return undefined
  if (typeof value !== 'string' || !form.test(value)) throw new Error(`Invalid "${field}"`)
  return `0x${value.slice(2)}`
}

function toAddress(field: string, value: unknown) {
  const address = toHex(field, value, /^0x[\da-f]{40}$/i)
  if (!address) return undefined
  const digits = address.slice(2)
  if (digits === digits.toUpperCase()) return address.toLowerCase() as Address
  if (!isAddress(address)) throw new Error(`Wrong checksum of the address in "${field}"`)
  return address
}

/**
 * What the wallet takes of a dapp's transaction. It sets the prices itself, and any other field could
 * change what is signed, or the fee that is shown, behind the user's back. Without a nonce, or with zero,
 * the next free one is taken at signing. What can't be read is refused: left out, it would pay something
 * else than was asked.
 */
export function normalizeTransaction(
  asked: unknown,
  /** That of the request, as CAIP-2 id. */
  chainId: string,
  from: string
): BaseTransaction {
  if (typeof asked !== 'object' || !asked) throw new Error('The request holds no transaction')
  const fields = asked as Record<string, unknown>
  const ownChain = toBigInt('chainId', fields.chainId)
  if (ownChain !== undefined && `eip155:${ownChain}` !== chainId) {
    throw new Error('The transaction names another chain than the request')
  }
  const [data, otherData] = callsOf(fields)
  if (otherData) throw new Error('"data" and "input" differ')
  const transaction = {
    // First, because the sheet shows the beginning. Without `to` it makes a contract.
    to: toAddress('to', fields.to),
    value: toBigInt('value', fields.value),
    data: toHex('data', data, /^0x([\da-f]{2})*$/i),
    from: from as Address,
    // On Celo the gas depends on the token that the wallet chooses for the fee.
    gas:
      walletConnectChainIdToNetwork[chainId] === Network.Celo
        ? undefined
        : toBigInt('gas', fields.gas ?? fields.gasLimit),
    nonce: Number(toBigInt('nonce', fields.nonce) ?? 0) || undefined,
  }
  if (!transaction.to && (transaction.data ?? '0x') === '0x') {
    throw new Error('The transaction names no receiver, and would burn what it pays')
  }
  const given = Object.entries(transaction).filter(([, value]) => value !== undefined)
  return Object.fromEntries(given) as unknown as BaseTransaction
}
