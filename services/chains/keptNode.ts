import type { Hex } from 'viem'
import type { Log } from '../keeper'
import type { Node } from './node'

export type Call = [method: string, params: unknown[]]

export const changesChain = (method: string) =>
  /^(eth_send|evm_(?!snapshot|revert)|anvil_(set|add|deal|drop|mine))/.test(method)

export interface KeptNode extends Node {
  /** Keeps the changes since the last time, all or none. */
  commit: () => void
}

/**
 * A node whose chain outlives it: what changed the chain is written down, and done again at the next
 * start. That gives the same hashes, receipts and traces, and unlike a dump it costs little at each
 * block. Transactions that were still waiting are forgotten, as by any node that is restarted.
 */
export async function keptNode(node: Node, log?: Log): Promise<KeptNode> {
  if (!log) {
    return { ...node, commit: () => {} }
  }
  let changes: Call[] = []

  /** The call without anything left to the clock or to the node's choice. */
  const exactly = async ([method, params]: Call, result: unknown): Promise<Call[]> => {
    if (method === 'evm_mine') {
      const block = await node.request<{ timestamp: Hex }>('eth_getBlockByNumber', [
        'latest',
        false,
      ])
      const time = Number(block.timestamp)
      return [
        ['evm_setTime', [time - 1]],
        ['evm_mine', [time]],
      ]
    }
    if (method === 'eth_sendTransaction') {
      const sent = await node.request<Record<string, Hex>>('eth_getTransactionByHash', [result])
      const { nonce, gas, gasPrice, maxFeePerGas, maxPriorityFeePerGas } = sent
      const fees = maxPriorityFeePerGas ? { maxFeePerGas, maxPriorityFeePerGas } : { gasPrice }
      return [[method, [{ ...(params[0] as object), nonce, gas, ...fees }]]]
    }
    return [[method, params]]
  }

  const kept: KeptNode = {
    stop: node.stop,
    request: async <Result>(method: string, params: unknown[] = []) => {
      const result = await node.request<Result>(method, params)
      if (changesChain(method)) {
        const calls = await exactly([method, params], result)
        changes.push(...calls)
      }
      return result
    },
    commit: () => {
      if (changes.length > 0) log.append(changes)
      changes = []
    },
  }

  const earlier = (log.entries.splice(0) as Call[][]).flat()
  for (const [method, params] of earlier) {
    await node.request(method, params)
  }
  if (earlier.length > 0) {
    await node.request('evm_setTime', [Math.floor(Date.now() / 1000)])
    await kept.request('anvil_dropAllTransactions')
  }
  return kept
}
