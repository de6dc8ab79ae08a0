/*
 * Keeps a list of awards for each wallet and derives its balance, its history and its activities
 * from that list. A reported event passes through `authorized`, then a check that the activity
 * exists, then `deedOf`, which looks up the transaction on its chain and returns the key under
 * which the deed counts. Only a deed that the wallet doesn't have yet adds an award.
 */
import { isHash } from 'viem'
import { Refusal, type Request } from '../http'
import type { Service, World } from '../service'
import type { NetworkId } from '../tokens'
import { authorized } from './auth'

interface Report {
  activityId: string
  networkId?: NetworkId
  transactionHash?: string
  fromTokenId?: string
  toTokenId?: string
  tokenId?: string
  liveLinkType?: string
}

interface Award {
  /** What it is for: a transaction's hash, or the activity when that counts once. */
  deed: string
  record: { activityId: string; pointsAmount: number; createdAt: string; metadata: object }
}

/**
 * Awards use `pointsAmount`; `previousPointsAmount` only goes out with the config.
 */
const activitiesById: Record<string, { pointsAmount: number; previousPointsAmount?: number }> = {
  'create-wallet': { pointsAmount: 20 },
  swap: { pointsAmount: 30, previousPointsAmount: 10 },
  'create-live-link': { pointsAmount: 40 },
  'deposit-earn': { pointsAmount: 50 },
}

/** Awards points for what a wallet has really done, and once for each transaction. */
export function pointsService({ chains, keep }: World) {
  /** By address, the oldest first. */
  const awards = keep('points', new Map<string, Award[]>())
  // The keys are addresses in lower case. A missing address gives an empty list, and so a balance
  // of "0".
  const awardsOf = (address: string | null) => awards.get(address?.toLowerCase() ?? '') ?? []

  async function deedOf(wallet: string, { activityId, networkId, transactionHash = '' }: Report) {
    // There is no transaction to check, and the constant key lets a wallet earn this just once.
    if (activityId === 'create-wallet') return activityId
    const chain = networkId && chains[networkId]
    if (!chain || !isHash(transactionHash)) throw new Refusal(400, 'That is no transaction')
    const receipt = await chain.request<{ from: string; status: string } | null>(
      'eth_getTransactionReceipt',
      [transactionHash]
    )
    // A transaction without a receipt is refused like one that failed. `wallet` has to be in lower
    // case already, since only the sender is converted.
    if (receipt?.status !== '0x1' || receipt.from.toLowerCase() !== wallet) {
      throw new Refusal(400, 'That is no successful transaction of this wallet')
    }
    // One spelling for each hash, so that the same transaction in capitals isn't a new deed.
    return transactionHash.toLowerCase()
  }

  /** Pages count from the oldest record, so a new one doesn't shift them. */
  function historyPage({ query, origin, path }: Request) {
    const all = awardsOf(query.get('address'))
    // `before` is an index into the list and not a number of pages. With 25 records and a page
    // size of 10, the first page covers 15 to 24 and links to before=15, the next covers 5 to 14,
    // and the last 0 to 4.
    const end = Number(query.get('before') ?? all.length)
    const start = Math.max(0, end - Number(query.get('pageSize') ?? 10))
    // Copies the whole query and replaces `before`, so the address and the page size carry over.
    const next = new URLSearchParams({ ...Object.fromEntries(query), before: String(start) })
    return {
      data: all
        .slice(start, end)
        .map(({ record }) => record)
        .reverse(),
      hasNextPage: start > 0,
      nextPageUrl: start > 0 ? `${origin}${path}?${next}` : '',
    }
  }

  const service: Service = {
    gates: { show_points: true },
    routes: {
      'GET /api/getPointsConfig': () => ({ config: { activitiesById } }),
      'GET /api/getPointsHistory': historyPage,
      'GET /api/getPointsBalance': ({ query }) => {
        const amounts = awardsOf(query.get('address')).map(({ record }) => record.pointsAmount)
        return { balance: String(amounts.reduce((sum, amount) => sum + amount, 0)) }
      },
      'POST /api/trackPointsEvent': async (request) => {
        const wallet = await authorized(request)
        const report = request.json<Report>()
        const { activityId, fromTokenId: from, toTokenId: to, tokenId, liveLinkType } = report
        const pointsAmount = activitiesById[activityId]?.pointsAmount
        if (!pointsAmount) throw new Refusal(400, 'No such activity')
        const deed = await deedOf(wallet, report)
        // Deeds are compared across activities, so one transaction can't earn points as two of
        // them. Nothing is awaited between this check and `set`, so two reports at the same time
        // can't both be awarded. A repeated report gets the same empty answer as a new one.
        if (!awardsOf(wallet).some((award) => award.deed === deed)) {
          const metadata = { from, to, tokenId, liveLinkType }
          const record = { activityId, pointsAmount, createdAt: new Date().toISOString(), metadata }
          awards.set(wallet, [...awardsOf(wallet), { deed, record }])
        }
        return {}
      },
    },
  }

  return {
    ...service,
    /** What a wallet has got points for, the oldest first. */
    activitiesOf: (address: string) => awardsOf(address).map(({ record }) => record.activityId),
  }
}
