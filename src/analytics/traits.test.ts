/*
 * Checks the token and position traits against small hand-made lists whose sums can be followed on
 * paper. The helpers fill in only some fields and cast the result, so a trait that starts to read
 * another field needs it added there.
 */
import BigNumber from 'bignumber.js'
import { positionTraits } from 'src/positions/traits'
import type { Position } from 'src/positions/types'
import { tokenTraits } from 'src/tokens/traits'
import type { TokenInfo } from 'src/tokens/types'
import { NetworkId } from 'src/web3/networks'

const celo = NetworkId['celo-mainnet']
const op = NetworkId['op-mainnet']

/**
 * `more` is spread last and can replace any default, such as the network. The symbol doubles as
 * the id, so both ETH entries below share one.
 */
const token = (symbol: string, balance: string, priceUsd: string | null, more = {}) =>
  ({
    tokenId: symbol,
    networkId: celo,
    symbol,
    address: `0x${symbol}`,
    balance: new BigNumber(balance),
    priceUsd: priceUsd === null ? null : new BigNumber(priceUsd),
    ...more,
  }) as TokenInfo

test('totals, flags and fee tokens', () => {
  const tokens = [
    token('CELO', '2', '0.5', { isFeeCurrency: true }),
    token('ABC', '1.234567', '10'),
    token('NOPRICE', '7', null),
    token('cUSD', '0', '1', { isFeeCurrency: true }),
    token('ETH', '3', '2000', { isNative: true, networkId: op }),
    token('ETH', '0.5', '2000', { isNative: true, networkId: op }),
  ]
  // On Celo, 2 × 0.5 plus 1.234567 × 10 makes 13.34567; on OP, 3.5 × 2000 makes 7000. NOPRICE adds
  // nothing to the totals but is among the five held, while cUSD with its zero balance is not.
  const { amounts, flags } = tokenTraits(tokens, [celo, op, NetworkId['base-mainnet']])
  expect(amounts).toEqual({
    totalBalanceUsd: 7013.34567,
    totalCeloMainnetBalanceUsd: 13.34567,
    totalOpMainnetBalanceUsd: 7000,
    totalBaseMainnetBalanceUsd: 0,
    tokenCount: 5,
    otherTenTokens: 'ABC:1.23456,NOPRICE:7',
    celoBalance: 2,
    ethBalance: 0.5, // the last one of that name
    cusdBalance: 0,
  })
  expect(flags).toEqual({
    hasTokenBalance: true,
    hasCeloMainnetTokenBalance: true,
    hasOpMainnetTokenBalance: true,
    hasBaseMainnetTokenBalance: false,
  })
})

test('the ten most valuable other tokens, in plain notation', () => {
  const tokens = [
    token('', '2.5', '1', { address: '0xnameless' }),
    token('DUST', '0.000004', '1000000'),
    ...Array.from({ length: 11 }, (_, index) => token(`T${index}`, '100000000000000000000', '0')),
  ]
  // DUST is worth 4 dollars and so precedes the nameless token at 2.5, although its amount rounds
  // down to 0. The T tokens are worth nothing and keep their order; the cut at ten drops the last
  // three of the thirteen.
  const { otherTenTokens } = tokenTraits(tokens, []).amounts
  expect(otherTenTokens.split(',')).toHaveLength(10)
  expect(otherTenTokens).toMatch(/^DUST:0,0xnameless:2\.5,T0:100000000000000000000,/)
})

test('positions by themselves and by app', () => {
  const position = (appId: string, title: string | undefined, balanceUsd: string) =>
    ({ type: 'contract-position', appId, displayProps: { title }, balanceUsd }) as Position
  const positions = [
    position('a', 'A title of more than twenty letters', '5.005'),
    position('b', 'Pool', '4'),
    position('b', undefined, '3'),
  ]
  // App b comes second by single position but first by app, as 4 + 3 exceeds 5.005. Half a cent
  // rounds up to 5.01, and a missing title leaves just "b-".
  expect(positionTraits(positions, new BigNumber(12.005))).toEqual({
    totalPositionsBalanceUsd: 12.005,
    positionsCount: 3,
    topTenPositions: 'a-A title of more than:5.01,b-Pool:4.00,b-:3.00',
    positionsAppsCount: 2,
    positionsTopTenApps: 'b:7.00,a:5.01',
  })
  expect(positionTraits([], null)).toMatchObject({
    totalPositionsBalanceUsd: 0,
    topTenPositions: '',
  })
})
