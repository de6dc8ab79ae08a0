import { explorerPageOf } from 'src/transactions/feed/details/explorer'
import { handlePollResponse } from 'src/transactions/feed/legacy/handlePollResponse'
import { mergeWithStandby } from 'src/transactions/feed/legacy/merge'
import { feedPageFetched } from 'src/transactions/feed/newer/actions'
import { mergeStandByTransactionsInRange } from 'src/transactions/feed/newer/merge'
import { reducer as cache, type State } from 'src/transactions/feed/newer/slice'
import { feedPageOf } from 'src/transactions/feed/schemas'
import { groupFeedItemsInSections } from 'src/transactions/feed/sections'
import { transactionsByNetworkIdSelector } from 'src/transactions/selectors'
import { reducer } from 'src/transactions/slice'
import { type TokenTransaction, TransactionStatus } from 'src/transactions/types'
import { NetworkId } from 'src/web3/networks'
import { resetStore, store } from 'testing/store'
import * as v from 'valibot'

const { Pending, Complete, Failed } = TransactionStatus
const networkId = NetworkId['celo-alfajores']
const amount = { value: '1', tokenId: `${networkId}:native` }

/** A payment whose hash and time are this number. */
const item = (n: number, fields: object = {}) =>
  ({
    type: 'SENT',
    networkId,
    transactionHash: `0x${String(n).padStart(64, '0')}`,
    timestamp: n,
    status: Complete,
    block: '1',
    fees: [],
    address: '0xab',
    metadata: {},
    amount,
    ...fields,
  }) as TokenTransaction
const times = (items: TokenTransaction[] = []) => items.map(({ timestamp }) => timestamp)
const fetched = (transactions: TokenTransaction[], next?: string, endCursor?: string) =>
  feedPageFetched({
    endCursor,
    page: {
      transactions,
      pageInfo: { endCursor: next, hasNextPage: !!next, hasPreviousPage: !!endCursor },
    },
  })

describe.each([
  [
    'legacy',
    (told: TokenTransaction[], own: TokenTransaction) =>
      mergeWithStandby(
        told,
        own.status === Pending
          ? { pending: [own], confirmed: [] }
          : { pending: [], confirmed: [own] },
        [networkId]
      ),
  ],
  [
    'newer',
    (told: TokenTransaction[], own: TokenTransaction) =>
      mergeStandByTransactionsInRange(told, [own], { hasNextPage: true, networkIds: [networkId] }),
  ],
])('the %s feed', (_, merge) => {
  it.each([
    [Pending, undefined, [9], [5]],
    [Pending, Pending, [9], [5]],
    [Pending, Complete, [], [9, 5]],
    [Complete, undefined, [], [9, 5]],
    [Complete, Complete, [], [9, 5]],
    [Failed, Failed, [], [9, 5]],
  ])('shows once what is %s here and %s for the service', (own, told, pending, others) => {
    const elsewhere = item(7, { networkId: NetworkId['base-sepolia'] })
    const merged = merge(
      [item(5), elsewhere, ...(told ? [item(9, { status: told })] : [])],
      item(9, { status: own })
    )
    expect([times(merged.pending), times(merged.others)]).toEqual([pending, others])
  })
})

describe('the pages of the newer feed', () => {
  const scrolledOn = [
    fetched([item(6), item(5)], 'a'),
    fetched([item(4), item(3)], 'b', 'a'),
  ].reduce<State>(cache, {})

  it('keep what slides off the first page, and where paging goes on', () => {
    const state = cache(scrolledOn, fetched([item(7), item(6)], 'c'))
    expect([times(state.transactions).sort(), state.nextCursor]).toEqual([[3, 4, 5, 6, 7], 'b'])
  })

  it('go on from the top when more than a page has happened', () => {
    expect(cache(scrolledOn, fetched([item(9), item(8)], 'c')).nextCursor).toBe('c')
  })

  it('stay the same objects after a poll without news, so that no row is drawn again', () => {
    expect(cache(scrolledOn, fetched([item(6), item(5)], 'a'))).toBe(scrolledOn)
  })
})

it.each([
  ['SENT', Complete, Complete, 0],
  ['SENT', Complete, Pending, 1],
  ['SENT', Pending, Complete, 1],
  ['CROSS_CHAIN_SWAP_TRANSACTION', Pending, Pending, 1],
  ['CROSS_CHAIN_SWAP_TRANSACTION', Pending, Complete, 0],
  ['CROSS_CHAIN_SWAP_TRANSACTION', Pending, Failed, 0],
])(
  'a later page leaves of a %s record that is %s, and listed as %s: %i',
  (type, own, told, left) => {
    const before = {
      ...reducer(undefined, fetched([item(2)])),
      standbyTransactions: [{ ...item(1, { type, status: own }), context: { id: 'a' } }],
    }
    const after = reducer(before, fetched([item(1, { type, status: told })], undefined, 'a'))
    expect(after.standbyTransactions).toHaveLength(left)
    expect(times(after.feedFirstPage)).toEqual([2])
  }
)

it('leaves out items that it cannot read or that moved nothing, and takes the nulls of GraphQL', () => {
  const transactions = [
    item(1, {
      networkId: undefined,
      fees: null,
      metadata: { title: null },
      amount: { ...amount, localAmount: null },
    }),
    item(2, { type: 'AIRDROP' }),
    item(3, { amount: { ...amount, value: 'much' } }),
    item(4, {
      type: 'CROSS_CHAIN_SWAP_TRANSACTION',
      outAmount: amount,
      inAmount: { ...amount, value: null },
    }),
    item(5, { type: 'SWAP_TRANSACTION' }),
    item(6, { amount: { ...amount, value: '-0.00' } }),
    {},
    null,
  ]
  const page = v.parse(feedPageOf(networkId), { transactions })
  expect(page.transactions).toMatchObject([
    { timestamp: 1, networkId, fees: [] },
    { timestamp: 4, inAmount: { value: '' } },
  ])
})

it.each(['https://evil.example/', '//evil.example', '../../x?y'])(
  'the hash %s stays on the explorer’s page of a transaction',
  (transactionHash) => {
    const { origin, pathname, search } = new URL(explorerPageOf(item(1, { transactionHash }))!.uri)
    expect(origin).not.toContain('evil')
    expect(pathname + search).toMatch(/^\/tx\/[^/?]+$/)
  }
)

it('puts what is pending first, and gathers what is older than a week by month', () => {
  const now = Date.UTC(2031, 0, 20, 12)
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now)
  const week = 7 * 24 * 3600_000
  const others = [now - week, now - week - 60_000, now - week - 120_000, now - 4 * week].map(
    (time) => item(time)
  )
  const inOrder = groupFeedItemsInSections([item(1)], others)
  const oldestFirst = groupFeedItemsInSections([], [...others].reverse())
  clock.mockRestore()
  const dataOf = (sections: typeof inOrder) => sections.map(({ data }) => data)
  expect(dataOf(inOrder)).toEqual([[item(1), others[0]], others.slice(1, 3), others.slice(3)])
  expect(dataOf(oldestFirst)).toEqual([[others[0]], [others[2], others[1]], others.slice(3)])
})

it('keeps the page of the older feed in the currency that was chosen last', () => {
  resetStore()
  const pageIn = (currencyCode: string) => [
    item(1, {
      amount: { ...amount, localAmount: { value: '1', currencyCode, exchangeRate: '1' } },
    }),
  ]
  const stored = () => transactionsByNetworkIdSelector(store.getState())[networkId]
  handlePollResponse(networkId, pageIn('USD'))
  handlePollResponse(networkId, pageIn('EUR'))
  const inEuros = stored()
  expect(inEuros).toEqual(pageIn('EUR'))
  handlePollResponse(networkId, pageIn('EUR'))
  expect(stored()).toBe(inEuros) // no news
})
