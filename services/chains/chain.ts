import {
  type Address,
  encodeFunctionData,
  erc20Abi,
  type Hex,
  numberToHex,
  parseTransaction,
  parseUnits,
  recoverTransactionAddress,
} from 'viem'
import type { Keeper } from '../keeper'
import { type NetworkId, networks, type Token, tokensOf } from '../tokens'
import { BASE_FEE, FAUCET } from './consts'
import { type Call, changesChain, type KeptNode, keptNode } from './keptNode'
import { RpcError, startNode } from './node'

/** Gas that the sender doesn't pay with money of its own. */
interface Sponsorship {
  from: Address
  /** Native money that the sender holds only while its transaction is put into a block. */
  loan: bigint
  /** Called before the block; false when the fee can't be paid, and the transaction is dropped. */
  charge?: () => Promise<boolean>
  /** Called after the block, with no gas when the transaction isn't in it yet. */
  settle?: (gasUsed: bigint) => Promise<void>
}

interface Receipt {
  gasUsed: Hex
  effectiveGasPrice: Hex
}

/** A local chain as wallets see it. A block comes only after a transaction, when `blockTime` has passed. */
export class Chain {
  private sponsored = new Map<Hex, Sponsorship>()
  private timer?: NodeJS.Timeout
  private lastTurn: Promise<unknown> = Promise.resolve()
  private startState?: Hex

  constructor(
    readonly networkId: NetworkId,
    protected readonly node: KeptNode,
    public blockTime: number,
    protected readonly keeper: Keeper
  ) {}

  static async start<Kind extends Chain>(
    this: new (
      ...args: ConstructorParameters<typeof Chain>
    ) => Kind,
    networkId: NetworkId,
    blockTime: number,
    keeper: Keeper,
    options: string[] = []
  ): Promise<Kind> {
    const node = await startNode([
      ...['--chain-id', String(networks[networkId].chainId)],
      ...['--block-base-fee-per-gas', String(BASE_FEE)],
      ...['--order', 'fifo', '--auto-impersonate', ...options],
    ])
    const startState = await node.request<Hex>('evm_snapshot')
    const chain = new this(
      networkId,
      await keptNode(node, keeper.log(networkId)),
      blockTime,
      keeper
    )
    chain.startState = startState
    await chain.holdPrice()
    return chain
  }

  /** Back to a chain with nothing on it. */
  async reset() {
    await this.inTurn(async () => {
      clearTimeout(this.timer)
      this.timer = undefined
      this.sponsored.clear()
      await this.node.request('evm_revert', [this.startState])
      await this.node.request('anvil_dropAllTransactions')
      await this.holdPrice()
      this.startState = await this.node.request('evm_snapshot')
    })
  }

  /** What was accepted still gets its block. */
  async stop() {
    await this.lastTurn
    if (this.timer) await this.mine()
    await this.node.stop()
  }

  /** Changes code, storage or balances without a transaction, all at once. */
  write(calls: Call[]) {
    return this.inTurn(() => Promise.all(calls.map((call) => this.node.request(...call))))
  }

  /** Answers a client's JSON-RPC call. */
  async request<Result = unknown>(method: string, params: unknown[] = []): Promise<Result> {
    switch (method) {
      case 'eth_sendRawTransaction':
      case 'eth_sendTransaction':
        return this.send(method, params) as Promise<Result>
      case 'evm_mine':
        await this.mine()
        return '0x0' as Result
      case 'eth_estimateGas':
        await this.lastTurn
        return this.estimateWithOwnMoney(params) as Promise<Result>
      default:
        if (changesChain(method)) {
          return this.inTurn(() => this.node.request<Result>(method, params))
        }
        await this.lastTurn
        return this.node.request<Result>(method, params)
    }
  }

  /** As public nodes do it: what the sender has left beside the value must pay for the gas. */
  private async estimateWithOwnMoney(params: unknown[]): Promise<Hex> {
    const { from, value, maxFeePerGas, gasPrice } = params[0] as {
      [field in 'value' | 'maxFeePerGas' | 'gasPrice']?: Hex
    } & { from?: Address }
    const price = BigInt(maxFeePerGas ?? gasPrice ?? 0)
    const left = from ? (await this.balanceOf(from)) - BigInt(value ?? 0) : 0n
    if (left < 0n || (from && value && price && left === 0n)) {
      throw new RpcError(-32000, 'insufficient funds for transfer')
    }
    const gas = await this.node.request<Hex>('eth_estimateGas', params)
    if (from && price && left / price < BigInt(gas)) {
      throw new RpcError(-32000, `gas required exceeds allowance (${left / price})`)
    }
    return gas
  }

  /** Answers a call of a sender whose gas is paid for it. */
  async requestWithGasPaid(method: string, params: unknown[]): Promise<unknown> {
    if (method === 'eth_estimateGas') {
      return this.request(method, [withoutFees(params[0] as object), ...params.slice(1)])
    }
    if (method !== 'eth_sendRawTransaction') {
      return this.request(method, params)
    }
    const serializedTransaction = params[0] as `0x02${string}`
    const { gas, gasPrice, maxFeePerGas, value } = parseTransaction(serializedTransaction)
    const from = await recoverTransactionAddress({ serializedTransaction })
    const loan = (gas ?? 0n) * (maxFeePerGas ?? BigInt(gasPrice ?? 0n))
    return this.sendSponsored(method, params, { from, loan }, value)
  }

  protected async send(method: string, params: unknown[]) {
    const hash = await this.inTurn(() => this.node.request<Hex>(method, params))
    this.mineSoon()
    return hash
  }

  protected async sendSponsored(
    method: string,
    params: unknown[],
    sponsorship: Sponsorship,
    value = 0n
  ) {
    const { from, loan } = sponsorship
    const sent = await this.inTurn(async () => {
      if ((await this.balanceOf(from)) < value) {
        throw new RpcError(-32000, 'insufficient funds for transfer')
      }
      await this.addBalance(from, loan)
      try {
        const hash = await this.node.request<Hex>(method, params)
        this.sponsored.set(hash, sponsorship)
        return hash
      } finally {
        await this.addBalance(from, -loan)
      }
    })
    this.mineSoon()
    return sent
  }

  private mineSoon() {
    this.timer ??= setTimeout(
      () => this.mine().catch((error) => console.error(`${this.networkId} made no block:`, error)),
      this.blockTime
    )
  }

  /** Puts the waiting transactions into a block now. */
  mine() {
    clearTimeout(this.timer)
    this.timer = undefined
    return this.inTurn(async () => {
      for (const [hash, { from, loan, charge }] of this.sponsored) {
        if (charge && !(await charge())) {
          this.sponsored.delete(hash)
          await this.node.request('anvil_dropTransaction', [hash])
        } else {
          await this.addBalance(from, loan)
        }
      }
      await this.node.request('evm_mine')
      await this.afterBlock()
      await this.holdPrice()
      for (const [hash, { from, loan, settle }] of this.sponsored) {
        const receipt = await this.node.request<Receipt | null>('eth_getTransactionReceipt', [hash])
        const gasUsed = BigInt(receipt?.gasUsed ?? 0)
        await this.addBalance(from, gasUsed * BigInt(receipt?.effectiveGasPrice ?? 0) - loan)
        await settle?.(gasUsed)
        if (receipt) {
          this.sponsored.delete(hash)
        }
      }
    })
  }

  /** For what a kind of chain does with a new block before anybody sees it. */
  protected async afterBlock() {}

  /** Sends money of the faucet, amounts in whole tokens, and waits until it has arrived. */
  async fund(to: Address, gifts: { token: Token; amount: string }[] = this.gifts()) {
    const hashes: Hex[] = []
    for (const { token, amount } of gifts) {
      const units = parseUnits(amount, token.decimals)
      const call = token.isNative
        ? { to, value: numberToHex(units) }
        : {
            to: token.address,
            data: encodeFunctionData({
              abi: erc20Abi,
              functionName: 'transfer',
              args: [to, units],
            }),
          }
      hashes.push(await this.request('eth_sendTransaction', [{ from: FAUCET, ...call }]))
    }
    await this.mine()
    return hashes
  }

  private gifts() {
    return tokensOf(this.networkId)
      .filter(({ gift }) => gift !== '0')
      .map((token) => ({ token, amount: token.gift }))
  }

  /** Left alone, the price of gas would fall with every block that isn't half full. */
  private holdPrice() {
    return this.node.request('anvil_setNextBlockBaseFeePerGas', [numberToHex(BASE_FEE)])
  }

  private async balanceOf(address: Address) {
    return BigInt(await this.node.request<Hex>('eth_getBalance', [address, 'latest']))
  }

  protected async addBalance(address: Address, amount: bigint) {
    const balance = (await this.balanceOf(address)) + amount
    await this.node.request('anvil_setBalance', [address, numberToHex(balance > 0n ? balance : 0n)])
  }

  /** One at a time: nobody sees, changes or keeps the money that is lent for a block. */
  private inTurn<Result>(work: () => Promise<Result>): Promise<Result> {
    const turn = this.lastTurn.then(work).finally(this.node.commit)
    this.lastTurn = turn.catch(() => undefined)
    return turn
  }
}

/** A call whose gas costs its sender nothing. */
export function withoutFees(call: object) {
  const { gasPrice, maxFeePerGas, maxPriorityFeePerGas, feeCurrency, ...rest } = call as Record<
    string,
    unknown
  >
  return rest
}
