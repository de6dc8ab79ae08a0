import BigNumber from 'bignumber.js'
import { formatUnits, type Hex, maxUint256 } from 'viem'
import type { ChainTransaction, History } from '../chains/history'
import { Refusal, type Routes } from '../http'
import { exchangeRate } from '../rates'
import type { Service, World } from '../service'
import { type NetworkId, networkIds, type Token, tokenId } from '../tokens'

const PAGE_SIZE = 20

interface FeedQuery {
  networkIds: NetworkId[]
  address: string
  currency: string
  /** Hash of the last item that the asker has. */
  after?: string | null
  types?: string[]
}

export type Histories = Record<NetworkId, History>

interface Item {
  type: string
  networkId: NetworkId
  transactionHash: Hex
  timestamp: number
  status: string
  block: string
  fees: object[]
}

/** A page of what happened to an address, newest first. */
export async function readFeed(histories: Histories, query: FeedQuery) {
  const found = await Promise.all(
    query.networkIds.map(async (networkId) => {
      const transactions = await histories[networkId].all()
      return transactions.flatMap((transaction) => describe(transaction, networkId, query) ?? [])
    })
  )
  const items = found
    .flat()
    .filter(({ type }) => !query.types || query.types.includes(type))
    .sort((a, b) => b.timestamp - a.timestamp || Number(b.block) - Number(a.block))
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

function describe(
  transaction: ChainTransaction,
  networkId: NetworkId,
  { address, currency }: FeedQuery
): Item | undefined {
  const { hash, from, block, timestamp, succeeded, movements, approvals, fee } = transaction
  const amount = (token: Token, units: bigint, decimals = token.decimals) => {
    const value = formatUnits(units, decimals)
    const rate = new BigNumber(token.priceUsd).times(exchangeRate('USD', currency) ?? 1)
    return {
      value,
      tokenId: tokenId(token),
      ...(token.isNative ? {} : { tokenAddress: token.address }),
      localAmount: {
        value: rate.times(value).toFixed(),
        currencyCode: currency,
        exchangeRate: rate.toFixed(),
      },
    }
  }
  const common = {
    networkId,
    transactionHash: hash,
    timestamp,
    status: succeeded ? 'Complete' : 'Failed',
    block: String(block),
    fees:
      from === address ? [{ type: 'SECURITY_FEE', amount: amount(fee.token, fee.units, 18) }] : [],
  }

  const sent = movements.find((movement) => movement.from === address)
  const received = movements.find((movement) => movement.to === address)
  const approved = approvals.find(({ owner }) => owner === address)
  if (sent && received && sent !== received && from === address) {
    return {
      ...common,
      type: 'SWAP_TRANSACTION',
      metadata: {},
      outAmount: amount(sent.token, sent.units),
      inAmount: amount(received.token, received.units),
    } as Item
  }
  if (sent) {
    const { to, token, units } = sent
    return {
      ...common,
      type: 'SENT',
      address: to,
      metadata: {},
      amount: amount(token, -units),
    } as Item
  }
  if (received && succeeded) {
    const { from, token, units } = received
    return {
      ...common,
      type: 'RECEIVED',
      address: from,
      metadata: {},
      amount: amount(token, units),
    } as Item
  }
  if (approved && from === address) {
    const { token, units } = approved
    return {
      ...common,
      type: 'APPROVAL',
      tokenId: tokenId(token),
      approvedAmount: units === maxUint256 ? null : formatUnits(units, token.decimals),
    } as Item
  }
  return undefined
}

export function feedService({ histories }: World): Service {
  const routes: Routes = {
    'GET /api/getWalletTransactions': ({ query }) => {
      const wanted = query.getAll('networkIds[]') as NetworkId[]
      const address = query.get('address')
      if (!address || wanted.some((networkId) => !networkIds.includes(networkId))) {
        throw new Refusal(400, 'An address and known networks are needed')
      }
      return readFeed(histories, {
        address: address.toLowerCase(),
        networkIds: wanted,
        types: query.getAll('includeTypes[]'),
        currency: query.get('localCurrencyCode') ?? 'USD',
        after: query.get('afterCursor'),
      })
    },
  }
  return { routes }
}
