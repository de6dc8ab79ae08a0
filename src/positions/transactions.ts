/*
 * Converts a shortcut's transactions into the wallet's form: integer texts become bigints, and a
 * missing number leaves its key out, while "0" is kept as 0n.
 */
import type { BaseTransaction } from 'src/chain/types'
import type { RawShortcutTransaction } from 'src/positions/types'
import type { Address, Hex } from 'viem'

export const rawShortcutTransactionsToTransactionRequests = (
  transactions: RawShortcutTransaction[]
): BaseTransaction[] =>
  transactions.map(({ from, to, data, value, gas, estimatedGasUse }) => ({
    from: from as Address,
    to: to as Address,
    data: data as Hex,
    ...(value && { value: BigInt(value) }),
    ...(gas && { gas: BigInt(gas) }),
    ...(estimatedGasUse && { _estimatedGasUse: BigInt(estimatedGasUse) }),
  }))
