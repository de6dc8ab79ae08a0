/*
 * Checks what the token selectors and the currency conversions make of balances, prices, positions
 * and exchange rates. States are built by sending real actions through the root reducer, so the
 * reducers are tested along with the selectors. The made-up tokens have a balance of 1 and a price
 * of 2 dollars on the Celo test network unless a test says otherwise, and the expected numbers
 * rest on that.
 */
import BigNumber from 'bignumber.js'
import { fetchCurrentRateSuccess } from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { fetchPositionsSuccess } from 'src/positions/slice'
import type { Position, PositionToken } from 'src/positions/types'
import { rootReducer } from 'src/root/rootReducer'
import type { StoreState } from 'src/store/StoreState'
import { convertLocalToTokenAmount, convertTokenToLocalAmount } from 'src/tokens/convert'
import {
  feeCurrenciesSelector,
  sortedTokensWithBalanceSelector,
  tokensByIdSelector,
  totalTokenBalanceSelector,
} from 'src/tokens/selectors'
import { fetchTokenBalances, fetchTokenBalancesFailure, setTokenBalances } from 'src/tokens/slice'
import type { StoredTokenBalance } from 'src/tokens/types'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { NetworkId } from 'src/web3/networks'
import { byTokenId, madeUpToken } from 'testing/tokens'

const celo = NetworkId['celo-alfajores']
const base = NetworkId['base-sepolia']

/**
 * Begins with no state, so the first action also sets up the reducers' initial values. It needs at
 * least one action: with none, the result would be undefined in spite of the type.
 */
const after = (...actions: Parameters<typeof rootReducer>[1][]): StoreState =>
  actions.reduce(rootReducer, undefined as StoreState | undefined)!

const withTokens = (...tokens: StoredTokenBalance[]) => setTokenBalances(byTokenId(...tokens))

/**
 * The id is built from network and name as for the made-up tokens, so the same name means the same
 * token in the wallet and in a position. The price of 3 differs from the wallet's 2, which shows
 * where a price came from.
 */
const inPosition = (name: string, details: Partial<PositionToken> = {}): PositionToken => ({
  type: 'base-token',
  tokenId: `${celo}:${name}`,
  networkId: celo,
  address: name,
  symbol: name,
  decimals: 18,
  balance: '5',
  priceUsd: '3',
  ...details,
})

/**
 * The cast lets a test give only the parts of a position that matter to it.
 */
const withPositions = (position: Partial<Position>, fetchedAt = Date.now()) =>
  fetchPositionsSuccess({ positions: [position as Position], earnPositionIds: [], fetchedAt })

test('results stay the very same until something they read changes, for several lists of networks at once', () => {
  // Too small to count as a balance, so the lists below have one and two entries, not two and
  // three.
  const dust = madeUpToken('dust', { balance: '0.00000001' })
  const state = after(withTokens(madeUpToken('a'), dust, madeUpToken('b', { networkId: base })))
  // Both lists of networks are read before either is checked again, so a cache that remembers only
  // the last arguments would fail here.
  const [one, both] = [[celo], [celo, base]].map((ids) =>
    sortedTokensWithBalanceSelector(state, ids)
  )
  const later = after({ type: 'start' }, withTokens())
  // A new state object from a separate run, given the token and position slices of the first. The
  // arrays of ids are new as well, so they have to be compared by content.
  const unrelated = { ...later, tokens: state.tokens, positions: state.positions }
  expect(sortedTokensWithBalanceSelector(unrelated, [celo])).toBe(one)
  expect(sortedTokensWithBalanceSelector(unrelated, [celo, base])).toBe(both)
  expect(one).toHaveLength(1)
  expect(both).toHaveLength(2)
})

// Each row gives the stored details, then the price expected as current and the one expected as
// last known. A price that is 13 hours old is past the limit of 12, so it is null as current but
// stays 2 as last known; an unusable one is null in both.
test.each([
  ['fresh', { priceUsd: '2' }, '2', '2'],
  ['zero, which is a price', { priceUsd: '0' }, '0', '0'],
  ['older than 12 hours', { priceFetchedAt: Date.now() - 13 * ONE_HOUR_IN_MILLIS }, null, '2'],
  ['of unknown age', { priceFetchedAt: undefined }, null, '2'],
  ['missing', { priceUsd: undefined }, null, null],
  ['not a number', { priceUsd: 'soon' }, null, null],
  ['below zero', { priceUsd: '-2' }, null, null],
  ['without end', { priceUsd: 'Infinity' }, null, null],
])('a price that is %s', (_, details, current, lastKnown) => {
  const token = tokensByIdSelector(after(withTokens(madeUpToken('a', details))), [celo])[
    `${celo}:a`
  ]
  // A missing token would also give null here, as would a missing price.
  expect(token?.priceUsd?.toFixed() ?? null).toBe(current)
  expect(token?.lastKnownPriceUsd?.toFixed() ?? null).toBe(lastKnown)
})

test('positions lend their prices to tokens without one, and on request the tokens that only they contain', () => {
  // A token that itself consists of another, to show that prices and tokens are also found one
  // level further down.
  const share = inPosition('share', { type: 'app-token', tokens: [inPosition('inner')] })
  const state = after(
    withTokens(
      madeUpToken('unpriced', { priceUsd: undefined }),
      madeUpToken('priced'),
      madeUpToken('worthless', { priceUsd: undefined })
    ),
    withPositions({
      type: 'contract-position',
      tokens: [
        share,
        inPosition('unpriced'),
        inPosition('priced'),
        inPosition('worthless', { priceUsd: '0' }),
      ],
    })
  )
  // Reads name, price and balance in the selector's order, which the comparison below checks too.
  const read = (includePositionTokens: boolean) =>
    Object.values(tokensByIdSelector(state, { networkIds: [celo], includePositionTokens })).map(
      (token) => [token!.name, token!.priceUsd?.toFixed(), token!.balance.toFixed()]
    )
  // Only "unpriced" takes the position's 3. "priced" keeps its own 2, and a position's price of 0
  // isn't lent, so "worthless" stays without one.
  const own = [
    ['unpriced', '3', '1'],
    ['priced', '2', '1'],
    ['worthless', undefined, '1'],
  ]
  expect(read(false)).toEqual(own)
  // The balance is 0 and not the position's 5, because these tokens aren't in the wallet itself.
  expect(read(true)).toEqual([...own, ['share', '3', '0'], ['inner', '3', '0']])
})

test('a transaction tries the native token first, then what is worth most, then what has no price', () => {
  // "native" comes first although it has no price. "rich" is worth 20 × 2 = 40 dollars and "poor"
  // 0, yet "poor" still precedes those without a price, which go by balance, 90 before 80. An
  // adapter address qualifies "rich" without the flag, while a large balance alone or a native
  // token of another network doesn't get in.
  const state = after(
    withTokens(
      madeUpToken('more unpriced', { isFeeCurrency: true, balance: '90', priceUsd: undefined }),
      madeUpToken('no fee currency', { balance: '1000' }),
      madeUpToken('unpriced', { isFeeCurrency: true, balance: '80', priceUsd: undefined }),
      madeUpToken('poor', { isFeeCurrency: true, balance: '0' }),
      madeUpToken('rich', { feeCurrencyAdapterAddress: '0xa', balance: '20' }),
      madeUpToken('native', { isNative: true, balance: '0.1', priceUsd: undefined }),
      madeUpToken('elsewhere', { isNative: true, networkId: base })
    )
  )
  const names = feeCurrenciesSelector(state, celo).map(({ name }) => name)
  expect(names).toEqual(['native', 'rich', 'poor', 'more unpriced', 'unpriced'])
})

// In the first row 5 × 2 × 0.9 = 9, and back again 9 / 0.9 / 2 = 5. A price of 0 gives a value of
// 0 but no amount, as that would mean dividing by zero. Without a price or a rate, both are null.
test.each([
  ['2', '0.9', '9', '5'],
  ['0', '0.9', '0', null],
  [null, '0.9', null, null],
  ['2', null, null, null],
])(
  'at $%s and a rate of %s five tokens are worth %s, and 9 buys %s',
  (price, rate, value, amount) => {
    const tokenInfo = { priceUsd: price === null ? null : new BigNumber(price) }
    const conversion = { tokenInfo, usdToLocalRate: rate }
    const five = convertTokenToLocalAmount({ tokenAmount: new BigNumber(5), ...conversion })
    const nine = convertLocalToTokenAmount({ localAmount: new BigNumber(9), ...conversion })
    expect([five?.toFixed() ?? null, nine?.toFixed() ?? null]).toEqual([value, amount])
  }
)

describe('the total', () => {
  // Only "a" counts: 10 × 2 dollars at a rate of 4 makes 80. The dust is worth 0.01 dollars and
  // would turn the total into 80.04; the price of "stale" dates from 1970 and is no longer
  // current.
  const tokens = withTokens(
    madeUpToken('a', { balance: '10' }),
    madeUpToken('dust', { balance: '0.005' }),
    madeUpToken('stale', { balance: '50', priceFetchedAt: 0 })
  )
  const rate = fetchCurrentRateSuccess(LocalCurrencyCode.USD, '4', Date.now())

  // The actions run in the order given. Loading and failure come after the tokens, so the total is
  // null although balances are already stored.
  test.each([
    ['what has a current price and is more than dust', [rate, tokens], 80],
    [
      'nothing while the balances load',
      [rate, tokens, fetchTokenBalances({ showLoading: true })],
      null,
    ],
    ['nothing after a failure', [rate, tokens, fetchTokenBalancesFailure()], null],
    ['nothing without an exchange rate', [tokens], null],
    ['nothing before there are tokens', [rate], null],
  ])('counts %s', (_, actions, expected) => {
    const total = totalTokenBalanceSelector(after({ type: 'start' }, ...actions), [celo])
    expect(total).toEqual(expected === null ? null : new BigNumber(expected))
  })
})
