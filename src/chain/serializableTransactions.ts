// State, actions and route parameters can't carry a bigint: there its digits stand as a text.

import type {
  AmountField,
  PreparedTransaction,
  SerializablePreparedTransaction,
} from 'src/chain/types'

const amountFields = [
  'value',
  'gas',
  'maxFeePerGas',
  'maxPriorityFeePerGas',
  '_estimatedGasUse',
  '_baseFeePerGas',
  '_l1Fee',
] as const satisfies AmountField[]

export function getSerializablePreparedTransaction(
  transaction: PreparedTransaction
): SerializablePreparedTransaction {
  const result: Record<string, unknown> = { ...transaction }
  for (const field of amountFields) {
    if (typeof result[field] === 'bigint') result[field] = `${result[field]}`
  }
  return result as unknown as SerializablePreparedTransaction
}

export const getSerializablePreparedTransactions = (transactions: PreparedTransaction[]) =>
  transactions.map(getSerializablePreparedTransaction)

export function getPreparedTransaction(
  transaction: SerializablePreparedTransaction
): PreparedTransaction {
  const result: Record<string, unknown> = { ...transaction }
  for (const field of amountFields) {
    if (transaction[field]) result[field] = BigInt(transaction[field])
  }
  return result as unknown as PreparedTransaction
}

export const getPreparedTransactions = (transactions: SerializablePreparedTransaction[]) =>
  transactions.map(getPreparedTransaction)
