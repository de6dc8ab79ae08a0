/*
 * Turns a chain's blocks into a growing list of transactions with the money that each moved. `all`
 * queues a catch-up, which fetches every new block with its receipts and traces, and `read`
 * combines the three. Native coins are found in the traces and tokens in the logs; a failed
 * transaction has its intent read from its value or call data instead. The list and the next
 * block's number last between calls, so a block already read isn't fetched again until `reset`.
 */
import {
  type Address,
  decodeFunctionData,
  erc20Abi,
  type Hex,
  parseEventLogs,
  type RpcLog,
} from 'viem'
import { feeTokenOf, nativeTokenOf, type Token, tokensOf } from '../tokens'
import type { Chain } from './chain'

export interface Movement {
  from: Address
  to: Address
  token: Token
  /**
   * In the token's own decimals: 1,500,000 is 1.5 of a token with 6.
   */
  units: bigint
}

/** A mined transaction and the money that it moved, or would have moved if it hadn't failed. */
export interface ChainTransaction {
  hash: Hex
  from: Address
  to: Address | null
  input: Hex
  logs: RpcLog[]
  block: number
  /** Milliseconds. */
  timestamp: number
  succeeded: boolean
  movements: Movement[]
  approvals: { owner: Address; token: Token; units: bigint }[]
  /** Always in 18 decimals, whatever the token has. */
  fee: { token: Token; units: bigint }
}

interface RpcTransaction {
  hash: Hex
  from: Address
  to: Address | null
  value: Hex
  input: Hex
  feeCurrency?: Address
}
interface RpcBlock {
  timestamp: Hex
  transactions: RpcTransaction[]
}
interface RpcReceipt {
  status: Hex
  gasUsed: Hex
  effectiveGasPrice: Hex
  /**
   * Added by `OpStackChain`; where it is absent, the fee counts it as zero.
   */
  l1Fee?: Hex
  logs: RpcLog[]
}
interface Trace {
  type: string
  action: { callType?: string; from: Address; to: Address; value: Hex }
  error?: string
  /**
   * The path of child indexes from the outermost call, which has an empty one.
   */
  traceAddress: number[]
  transactionHash: Hex
}

/** Every transaction of a chain, oldest first, read block by block as they come. */
export class History {
  private transactions: ChainTransaction[] = []
  private nextBlock = 1
  private reading: Promise<void> = Promise.resolve()

  constructor(readonly chain: Chain) {}

  reset() {
    this.transactions = []
    this.nextBlock = 1
  }

  /**
   * Returns the list itself, not a copy: later catch-ups append to what a caller holds, until
   * `reset` starts a new one.
   */
  async all() {
    // Runs one after another, since two at once would add the same blocks twice. An earlier
    // failure is swallowed here only so that the next caller can try again; its own caller still
    // gets it.
    this.reading = this.reading.catch(() => undefined).then(() => this.catchUp())
    await this.reading
    return this.transactions
  }

  private async catchUp() {
    const latest = Number(await this.chain.request<Hex>('eth_blockNumber'))
    for (; this.nextBlock <= latest; this.nextBlock++) {
      const number = `0x${this.nextBlock.toString(16)}`
      // All three answers must be there before anything is added. If a request fails, `nextBlock`
      // still points at this block and the next run repeats it whole.
      const [block, receipts, traces] = await Promise.all([
        this.chain.request<RpcBlock>('eth_getBlockByNumber', [number, true]),
        this.chain.request<RpcReceipt[]>('eth_getBlockReceipts', [number]),
        this.chain.request<Trace[]>('trace_block', [number]),
      ])
      // Receipts are matched by position, so they must come in the order of the block's
      // transactions; traces are matched by hash.
      block.transactions.forEach((transaction, index) => {
        const ownTraces = traces.filter(
          ({ transactionHash }) => transactionHash === transaction.hash
        )
        this.transactions.push({
          ...this.read(transaction, receipts[index]!, ownTraces),
          block: this.nextBlock,
          timestamp: Number(block.timestamp) * 1000,
        })
      })
    }
  }

  private read(transaction: RpcTransaction, receipt: RpcReceipt, traces: Trace[]) {
    const { networkId } = this.chain
    const { hash, from, to, input, feeCurrency } = transaction
    // Strict parsing drops logs that share an event's signature but not its layout, such as an
    // NFT's Transfer with an indexed id.
    const events = parseEventLogs({ abi: erc20Abi, logs: receipt.logs as never, strict: true })
    // Only the given address is lowercased, so the token list must hold lowercase ones. Logs of
    // unlisted contracts are left out.
    const tokenAt = (address: Address) =>
      tokensOf(networkId).find((token) => token.address === address.toLowerCase())
    const succeeded = receipt.status === '0x1'
    // The fee is charged for failures too: 21,000 gas at 5,000,000,000 makes 105,000,000,000,000,
    // plus any `l1Fee`.
    return {
      hash,
      from,
      to,
      input,
      logs: receipt.logs,
      succeeded,
      movements: succeeded
        ? [
            ...nativeMovements(traces, nativeTokenOf(networkId)),
            ...events.flatMap(({ eventName, address, args }) => {
              const token = tokenAt(address)
              return eventName === 'Transfer' && token
                ? [{ from: lower(args.from), to: lower(args.to), token, units: args.value }]
                : []
            }),
          ]
        : intendedMovements(transaction, nativeTokenOf(networkId), tokenAt(transaction.to ?? '0x')),
      approvals: events.flatMap(({ eventName, address, args }) => {
        const token = tokenAt(address)
        return eventName === 'Approval' && token
          ? [{ owner: lower(args.owner), token, units: args.value }]
          : []
      }),
      fee: {
        token: feeCurrency ? feeTokenOf(feeCurrency)! : nativeTokenOf(networkId),
        units:
          BigInt(receipt.gasUsed) * BigInt(receipt.effectiveGasPrice) + BigInt(receipt.l1Fee ?? 0),
      },
    }
  }
}

const lower = (address: Address) => address.toLowerCase() as Address

/** Coins that calls carried, inner ones included, except below a call that was undone. */
function nativeMovements(traces: Trace[], token: Token): Movement[] {
  // An error at [0] also undoes [0, 2] but not [1]; one at the empty path undoes everything. Paths
  // are unique only within a transaction, so the traces must all belong to one.
  const undone = traces.filter(({ error }) => error).map(({ traceAddress }) => traceAddress)
  return traces
    .filter(
      ({ type, action, traceAddress }) =>
        type === 'call' &&
        action.callType === 'call' &&
        BigInt(action.value) > 0n &&
        !undone.some((outer) => outer.every((step, depth) => traceAddress[depth] === step))
    )
    .map(({ action: { from, to, value } }) => ({ from, to, token, units: BigInt(value) }))
}

function intendedMovements(
  { from, to, value, input }: RpcTransaction,
  nativeToken: Token,
  token?: Token
): Movement[] {
  // Native value comes first: if a call carries any, its data isn't looked at.
  if (to && BigInt(value) > 0n) {
    return [{ from, to, token: nativeToken, units: BigInt(value) }]
  }
  // Decoding throws on empty data or a function outside the ERC-20 ABI, which here just means that
  // no known money was to move.
  try {
    const { functionName, args } = decodeFunctionData({ abi: erc20Abi, data: input })
    return functionName === 'transfer' && token
      ? [{ from, to: lower(args[0]), token, units: args[1] }]
      : []
  } catch {
    return []
  }
}
