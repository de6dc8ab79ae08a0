import type { Chain } from 'services/chains/chain'
import { RpcError } from 'services/chains/node'
import { type Address, type Hex, keccak256, numberToHex } from 'viem'

export type Fault =
  | 'request lost'
  | 'answer lost'
  /** Taken by the node; the client waits in vain. */
  | 'answer never comes'
  /** The node got it, and the gateway says -32603. */
  | 'gateway error'
  | 'rate limit'
  /** The gateway asks to be left alone for an hour. */
  | 'long rate limit'
  | 'forbidden'
  /** The node finds it too cheap. */
  | 'refused'
  /** By the node that is asked. Another has taken it, and it can't be seen there. */
  | 'refused by one'
  /** Something on the way answers in the node's place. */
  | 'no node'
  /** The gateway tries twice, and the second node refuses what the first has mined. */
  | 'sent twice'
  /** The node takes the transaction, unchecked as it lags, and loses it. */
  | 'forgotten'

const BLOCK_TIME = 2000
/** Between blocks without transactions; real chains make more, which would only take time. */
const IDLE_BLOCK_TIME = 30_000
const json = (body: object, status = 200, headers = {}) =>
  new Response(JSON.stringify(body), {
    status,
    headers: { 'content-type': 'application/json', ...headers },
  })

/**
 * A bad way to a real chain, in place of `fetch`, under Jest's fake timers. The clock stands still while the
 * chain works, and requests are answered one by one, so a run is the same on every machine.
 */
export class UnreliableNetwork {
  faultOf: (method: string) => Fault | undefined = () => undefined
  /** How far the node that answers a reading is behind, in ms. */
  lag = () => 0
  isMining = true
  /** The hash of every transaction that the app tried to send, once for each try. */
  readonly sent: Hex[] = []
  readonly refused = new Set<Hex>()
  readonly sentTo = new Set<string>()

  private readonly waiting: (() => Promise<void>)[] = []
  private readonly arrivals = new Map<unknown, number>()
  private readonly blocks: { number: number; time: number }[] = []
  private readonly unseen = new Set<unknown>()
  private hasNews = false
  private lastBlockTime = Date.now()

  /** @param services how the requests get through that aren't for a node */
  constructor(
    private readonly chain: Chain,
    private readonly services?: typeof fetch
  ) {}

  fetch = (url: unknown, init: RequestInit = {}) =>
    new Promise<Response>((resolve, reject) => {
      const { body, signal } = init
      signal?.addEventListener('abort', () => reject(signal.reason))
      if (`${body}`.includes('eth_sendRawTransaction')) this.sentTo.add(`${url}`)
      const answer = () =>
        !this.services || `${url}`.includes('/rpc/')
          ? this.answer(JSON.parse(body as string))
          : this.ask(`${url}`, { ...init, signal: undefined })
      this.waiting.push(() => answer().then((response) => response && resolve(response), reject))
    })

  /** For what else is on the way: it arrives in its turn, while the clock stands still. */
  queue = (delivery: () => Promise<void>) => void this.waiting.push(delivery)

  /** Lets the time pass until the condition holds, and fails when that takes longer than the limit. */
  async runUntil(isDone: () => boolean, limit = 60_000) {
    for (const end = Date.now() + limit; ; jest.advanceTimersByTime(250)) {
      do {
        await this.waiting.shift()?.()
        await new Promise(jest.requireActual('node:timers').setImmediate)
      } while (this.waiting.length > 0 && !isDone())
      if (isDone()) return
      if (Date.now() >= end) throw new Error(`Not done after ${limit} ms`)
      const blockTime = this.hasNews ? BLOCK_TIME : IDLE_BLOCK_TIME
      if (this.isMining && Date.now() - this.lastBlockTime >= blockTime) {
        await this.mine()
      }
    }
  }

  run(time: number) {
    const end = Date.now() + time
    return this.runUntil(() => Date.now() >= end, time)
  }

  async mine() {
    await this.chain.mine()
    this.hasNews = false
    this.lastBlockTime = Date.now()
    await this.noteBlock()
  }

  private async noteBlock() {
    const number = Number(await this.chain.request<Hex>('eth_blockNumber'))
    if (this.blocks.at(-1)?.number !== number) this.blocks.push({ number, time: Date.now() })
  }

  private async ask(url: string, init: RequestInit) {
    const fault = this.faultOf(new URL(url).pathname)
    if (fault === 'request lost') throw new TypeError('Network request failed')
    const answer = await this.services!(url, init)
    const body = await answer.text() // if the app read it, the clock would run on meanwhile
    await this.noteBlock() // what the services send is mined at once
    if (fault === 'answer lost') throw new TypeError('Network request failed')
    if (fault === 'gateway error') return new Response('Bad gateway', { status: 502 })
    return fault === 'answer never comes' ? undefined : new Response(body, answer)
  }

  private async answer({
    id,
    method,
    params = [],
  }: {
    id: number
    method: string
    params?: Hex[]
  }) {
    const isSend = method === 'eth_sendRawTransaction'
    if (isSend) this.sent.push(keccak256(params[0]!))
    const fault = this.faultOf(method)
    const failure = (code: number, message: string, status?: number, headers = {}) =>
      json({ id, error: { code, message } }, status, headers)
    if (fault === 'request lost') throw new TypeError('Network request failed')
    if (fault === 'rate limit') return failure(429, 'Too many requests', 429)
    if (fault === 'long rate limit') {
      return failure(429, 'Too many requests', 429, { 'retry-after': '3600' })
    }
    if (fault === 'forbidden') return new Response('Forbidden', { status: 403 })
    if (fault === 'no node') return json({ id, result: null })

    const answer = await (isSend ? this.send(params[0]!, fault) : this.read(method, params)).then(
      (result) => json({ id, result }),
      (error) => failure(error instanceof RpcError ? -32000 : -32603, error.message)
    )
    if (fault === 'answer lost') throw new TypeError('Network request failed')
    if (fault === 'gateway error') return failure(-32603, 'Internal error')
    return fault === 'answer never comes' ? undefined : answer
  }

  private async send(bytes: Hex, fault?: Fault): Promise<Hex> {
    if (fault === 'forgotten') {
      await this.chain.request('anvil_dropTransaction', [keccak256(bytes)])
      return keccak256(bytes)
    }
    if (fault === 'refused' && !(await this.isKnown(keccak256(bytes)))) {
      this.refused.add(keccak256(bytes))
      throw new RpcError(-32000, 'transaction underpriced')
    }
    const hash = await this.chain.request<Hex>('eth_sendRawTransaction', [bytes])
    this.arrivals.set(hash, Date.now())
    this.hasNews = true
    if (fault === 'refused by one') {
      this.unseen.add(hash)
      throw new RpcError(-32000, 'transaction underpriced')
    }
    if (fault !== 'sent twice') return hash
    await this.mine()
    return this.send(bytes)
  }

  private isKnown = (hash: Hex) => this.chain.request('eth_getTransactionByHash', [hash])

  private async read(method: string, params: Hex[]): Promise<unknown> {
    const lag = this.lag()
    const then = Date.now() - lag
    const unseen = this.blocks.find(({ time }) => time > then)?.number
    const isUnseen = (block: unknown) => unseen !== undefined && Number(block) >= unseen
    const head = unseen === undefined ? 'latest' : numberToHex(unseen - 1)

    if (method === 'eth_blockNumber' && unseen) return head
    if (method === 'eth_getBlockByNumber' && isUnseen(params[0])) return null
    if (method === 'eth_getTransactionByHash' && this.arrivals.get(params[0])! > then) return null
    if (method === 'eth_getTransactionCount' && lag) {
      const [address, block] = params as [Address, string]
      if (isUnseen(block)) throw new RpcError(-32000, 'header not found')
      if (!block.startsWith('0x')) return this.chain.request(method, [address, head])
    }
    if (method === 'eth_call' && `${params[1]}` === 'latest') {
      return this.chain.request(method, [params[0], head])
    }
    if (method === 'eth_getLogs') {
      const logs = await this.chain.request<{ blockNumber: Hex }[]>(method, params)
      return logs.filter(({ blockNumber }) => !isUnseen(blockNumber))
    }
    if (method === 'eth_getBlockByNumber') {
      const number = params[0]?.startsWith('0x') ? params[0] : head
      const block = await this.chain.request<{ number: Hex } | null>(method, [number, params[1]!])
      // The chain has a clock of its own.
      const time = this.blocks.find((each) => each.number === Number(block?.number))?.time
      return block && time ? { ...block, timestamp: numberToHex(Math.floor(time / 1000)) } : block
    }
    const result = await this.chain.request<{ blockNumber?: Hex } | null>(method, params)
    if (method === 'eth_getTransactionByHash' && this.unseen.has(params[0])) {
      return result?.blockNumber ? result : null
    }
    return method === 'eth_getTransactionReceipt' && isUnseen(result?.blockNumber) ? null : result
  }
}
