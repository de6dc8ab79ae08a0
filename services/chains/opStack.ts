import {
  type Address,
  type Hex,
  numberToHex,
  parseTransaction,
  recoverTransactionAddress,
  size,
} from 'viem'
import { Chain } from './chain'
import { L1_FEE_PER_BYTE } from './genesis'
import { RpcError } from './node'

type Receipt = { transactionHash: Hex } | null

const l1FeeOf = (serializedTransaction: Hex) =>
  BigInt(size(serializedTransaction)) * L1_FEE_PER_BYTE

/**
 * Optimism and Base, where a transaction also pays for its bytes. The node's own mode for them won't do: it
 * takes what can't pay and drops it later, tells no such fee in receipts, and charges it for mere calls.
 */
export class OpStackChain extends Chain {
  override async request<Result = unknown>(
    method: string,
    params: unknown[] = []
  ): Promise<Result> {
    if (method === 'eth_sendRawTransaction') {
      await this.checkFunds(params[0] as `0x02${string}`)
    }
    const answer = await super.request(method, params)
    if (method === 'eth_getTransactionReceipt') {
      return this.withL1Fee(answer as Receipt) as Promise<Result>
    }
    if (method === 'eth_getBlockReceipts' && Array.isArray(answer)) {
      return Promise.all(answer.map((receipt) => this.withL1Fee(receipt))) as Promise<Result>
    }
    return answer as Result
  }

  protected override async afterBlock() {
    const { transactions } = await this.node.request<{
      transactions: { hash: Hex; from: Address }[]
    }>('eth_getBlockByNumber', ['latest', true])
    for (const { hash, from } of transactions) {
      await this.addBalance(from, -(await this.l1FeePaidBy(hash)))
    }
  }

  private async checkFunds(serializedTransaction: `0x02${string}`) {
    const transaction = parseTransaction(serializedTransaction)
    const { nonce = 0, gas = 0n, maxFeePerGas, gasPrice, value = 0n } = transaction
    const from = await recoverTransactionAddress({ serializedTransaction })
    const cost = gas * (maxFeePerGas ?? gasPrice ?? 0n) + value + l1FeeOf(serializedTransaction)
    const balance = BigInt(await super.request<Hex>('eth_getBalance', [from, 'latest']))
    const mined = Number(await super.request<Hex>('eth_getTransactionCount', [from, 'latest']))
    // A used nonce is left to the node, which refuses it whatever the balance is.
    if (nonce >= mined && balance < cost) {
      throw new RpcError(-32000, 'insufficient funds for gas * price + value')
    }
  }

  private async withL1Fee(receipt: Receipt) {
    return (
      receipt && { ...receipt, l1Fee: numberToHex(await this.l1FeePaidBy(receipt.transactionHash)) }
    )
  }

  private async l1FeePaidBy(hash: Hex) {
    return l1FeeOf(await this.node.request<Hex>('eth_getRawTransactionByHash', [hash]))
  }
}
