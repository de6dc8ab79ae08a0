/*
 * Answers what happened to an address, as pages of items drawn from the transaction histories of
 * the chosen networks. The wallet's route checks the query and puts the address in lower case;
 * `read` then gathers the items of each network, mixes in made-up past payments, filters by type,
 * sorts by time and cuts out one page. What an item says comes from `describe`, which asks the
 * registered describers before it falls back on the plain description. The describers and the past
 * payments are shared by all requests, so a describer added later also changes how older
 * transactions read.
 */
import { type Address, type Hex, numberToHex, parseUnits } from 'viem'
import { rpcService } from '../chains/rpc'
import { Refusal, type Routes } from '../http'
import type { World } from '../service'
import { type NetworkId, networkIds, tokens } from '../tokens'
import { amountsIn, type Describer, describePlainly, type Question } from './feedItems'

const PAGE_SIZE = 20
const DAY = 24 * 60 * 60 * 1000
const PAST_PAYER = `0x${'7a'.repeat(20)}`

/**
 * `address` must be in lower case, because it is compared with `===` and used as the key of
 * `pasts`.
 */
interface FeedQuery {
  feed: Question['feed']
  networkIds: NetworkId[]
  address: string
  currency: string
  origin: string
  /** Hash of the last item that the asker has. */
  after?: string | null
  /**
   * Undefined lets all types through, an empty list none.
   */
  types?: string[]
}

interface Item {
  type: string
  networkId: NetworkId
  transactionHash: Hex
  timestamp: number
  status: string
  block: string
  fees: object[]
}

export function feedService({ histories, keep, use }: World) {
  const { relayed } = use(rpcService)
  const describers: Describer[] = []
  const pasts = keep('pastPayments', new Map<string, { count: number; until: number }>())

  async function describe(question: Omit<Question, 'plain'>) {
    const plain = describePlainly(question)
    // The first answer other than undefined wins, so the order of registration decides. A null
    // also ends the search, and `itemsOn` then drops the transaction.
    for (const describer of describers) {
      const answer = await describer({ ...question, plain })
      if (answer !== undefined) return answer
    }
    return plain
  }

  /** Newest first, also within a block. */
  async function itemsOn(networkId: NetworkId, { feed, currency, origin, ...query }: FeedQuery) {
    const address = query.address as Address
    const amount = amountsIn(currency)
    const items: Item[] = []
    for (const transaction of await histories[networkId].all()) {
      const description = await describe({ transaction, networkId, address, feed, amount, origin })
      if (!description) continue
      const { hash, from, block, timestamp, succeeded, fee } = transaction
      // The sender bears the network's fee, unless the hash is among the relayed ones.
      const hasPaidGas = from === address && !relayed.has(hash)
      // The fee's units are read with 18 decimals, whatever the fee token's own: 10^15 units make
      // 0.001.
      const networkFee = { type: 'SECURITY_FEE', amount: amount(fee.token, fee.units, 18) }
      // The description is spread after the defaults, so its `status` can replace the one here.
      // `fees` follows it and merges both lists; placed before, it would be overwritten and the
      // network's fee lost.
      items.push({
        networkId,
        transactionHash: hash,
        timestamp,
        status: succeeded ? 'Complete' : 'Failed',
        block: String(block),
        ...description,
        fees: [...(hasPaidGas ? [networkFee] : []), ...(description.fees ?? [])],
      })
    }
    return items.reverse()
  }

  /** The n-th is of n cUSD, n days ago, and has n for its hash. Made up as far as the page needs. */
  function pastPayments({ address, currency, after, networkIds }: FeedQuery): Item[] {
    const past = pasts.get(address)
    const token = tokens.find(({ symbol }) => symbol === 'cUSD')!
    if (!past || !networkIds.includes(token.networkId)) return []
    // A cursor that is missing or a real transaction's hash counts as 0 here, since such a hash is
    // far greater than the count.
    const seen = Number(after) <= past.count ? Number(after) : 0
    // One item beyond the page is made so that `hasNextPage` comes out right. With a count of 100
    // and the cursor at 20, 41 items are made: 20 seen, 20 for the page and one more.
    return Array.from({ length: Math.min(past.count, seen + PAGE_SIZE + 1) }, (_, index) => ({
      type: 'RECEIVED',
      networkId: token.networkId,
      transactionHash: numberToHex(index + 1, { size: 32 }),
      timestamp: past.until - (index + 1) * DAY,
      status: 'Complete',
      block: '0',
      fees: [],
      address: PAST_PAYER,
      metadata: {},
      amount: amountsIn(currency)(token, parseUnits(String(index + 1), token.decimals)),
    }))
  }

  /** A page of what happened to an address, newest first. */
  async function read(query: FeedQuery) {
    const found = await Promise.all(query.networkIds.map((networkId) => itemsOn(networkId, query)))
    // The sort is stable, so transactions with the same timestamp keep the order that `itemsOn`
    // gave them.
    const items = [...found.flat(), ...pastPayments(query)]
      .filter(({ type }) => !query.types || query.types.includes(type))
      .sort((a, b) => b.timestamp - a.timestamp)
    // An unknown or missing cursor gives -1 + 1 = 0, which is the first page.
    const start = items.findIndex(({ transactionHash }) => transactionHash === query.after) + 1
    const page = items.slice(start, start + PAGE_SIZE)
    return {
      transactions: page,
      pageInfo: {
        startCursor: page[0]?.transactionHash ?? null,
        endCursor: page.at(-1)?.transactionHash ?? null,
        hasNextPage: start + PAGE_SIZE < items.length,
        hasPreviousPage: start > 0,
      },
    }
  }

  const routes: Routes = {
    'GET /api/getWalletTransactions': ({ query, origin }) => {
      const wanted = query.getAll('networkIds[]') as NetworkId[]
      const address = query.get('address')
      if (!address || wanted.some((networkId) => !networkIds.includes(networkId))) {
        throw new Refusal(400, 'An address and known networks are needed')
      }
      return read({
        feed: 'newer',
        origin,
        address: address.toLowerCase(),
        networkIds: wanted,
        types: query.getAll('includeTypes[]'),
        currency: query.get('localCurrencyCode') ?? 'USD',
        after: query.get('afterCursor'),
      })
    },
    'POST /test/pastPayments': ({ json }) => {
      const { address, count } = json<{ address: string; count: number }>()
      // The time is fixed here and not at reading, so the payments keep their timestamps from one
      // page to the next.
      pasts.set(address.toLowerCase(), { count, until: Date.now() })
      return {}
    },
  }
  return {
    routes,
    read,
    /** Lets a stand-in say what its own transactions are, in both feeds. */
    describe: (describer: Describer) => void describers.push(describer),
  }
}
