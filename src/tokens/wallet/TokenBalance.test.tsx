import type { UnknownAction } from '@reduxjs/toolkit'
import { screen } from '@testing-library/react'
import type { ReactElement } from 'react'
import { toggleHideBalances } from 'src/app/actions'
import { fetchCurrentRateSuccess } from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { experiments } from 'src/platform/experiments'
import { fetchPositionsSuccess } from 'src/positions/slice'
import type { Position } from 'src/positions/types'
import { StatsigMultiNetworkDynamicConfig } from 'src/statsig/types'
import { fetchTokenBalances, fetchTokenBalancesFailure, setTokenBalances } from 'src/tokens/slice'
import TokenBalance from 'src/tokens/wallet/TokenBalance'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { answerConfig } from 'testing/answerConfig'
import { draw } from 'testing/draw'
import { resetStore, store } from 'testing/store'
import { byTokenId, localToken } from 'testing/tokens'

const holding = (balance: string, priceFetchedAt = Date.now()) =>
  byTokenId(localToken('CELO', { balance, priceFetchedAt }))
const celo = (balance: string, priceFetchedAt?: number) =>
  setTokenBalances(holding(balance, priceFetchedAt))
const rate = fetchCurrentRateSuccess(LocalCurrencyCode.USD, '1', Date.now())
const hidden = toggleHideBalances()
const positions = fetchPositionsSuccess({
  positions: [
    { type: 'contract-position', balanceUsd: '5', tokens: [{ balance: '1' }] } as Position,
  ],
  earnPositionIds: [],
  fetchedAt: Date.now(),
})

function drawAfter(actions: UnknownAction[], element: ReactElement) {
  resetStore()
  for (const action of actions) store.dispatch(action)
  return draw(element)
}

beforeEach(() => experiments.overrideGate('show_positions', true))

test.each([
  ['all is known', [celo('3000'), rate], '$1,500.00'],
  ['there is nothing', [celo('0'), rate], '$0.00'],
  ['there is no exchange rate', [celo('3000')], '$-'],
  ['nothing has been fetched yet', [rate], '$-'],
  ['the balances load', [celo('3000'), rate, fetchTokenBalances({ showLoading: true })], '$-'],
  ['the balances could not be fetched', [celo('3000'), rate, fetchTokenBalancesFailure()], '$-'],
  [
    'only the positions are known',
    [celo('3000'), rate, positions, fetchTokenBalancesFailure()],
    '$-',
  ],
  ['the prices are old', [celo('3000', Date.now() - 13 * ONE_HOUR_IN_MILLIS), rate], '$-'],
  ['the user hides it', [celo('3000'), rate, hidden], 'XX.XX'],
  ['the user hides what is not known', [celo('3000'), hidden], '-'],
])('the total while %s', async (_, actions, expected) => {
  await drawAfter(actions, <TokenBalance singleTokenViewEnabled={false} showBalanceToggle />)
  expect(screen.getByTestId('TotalTokenBalance').textContent).toBe(expected)
})

const positionsWithGaps = fetchPositionsSuccess({
  positions: [],
  earnPositionIds: [],
  fetchedAt: 1,
  hasGaps: true,
})

test.each<[string, boolean, { isAnswered?: boolean; actions?: UnknownAction[] }]>([
  ['all has been read', false, {}],
  ['a balance could not be read', true, { actions: [setTokenBalances(holding('3000'), true)] }],
  ['a position could not be read', true, { actions: [positionsWithGaps] }],
  ['nobody has named the networks', true, { isAnswered: false }],
])('when %s, that the total may lack something is %s', async (_, expected, options) => {
  const { isAnswered = true, actions = [] } = options
  answerConfig(StatsigMultiNetworkDynamicConfig.MULTI_CHAIN_FEATURES, {}, isAnswered)
  await drawAfter([celo('3000'), rate, ...actions], <TokenBalance />)
  expect(screen.getByTestId('TotalTokenBalance').textContent).toBe('$1,500.00')
  expect(!!screen.queryByText('May not include all balances')).toBe(expected)
})

test('the only token shows its amount even while its value is unknown', async () => {
  await drawAfter([celo('3000')], <TokenBalance />)
  expect(screen.getByTestId('TotalTokenBalance').textContent).toBe('$-')
  expect(screen.getByText('3,000.00 CELO')).toBeTruthy()
})

test('nothing is left to read of what the user hides', async () => {
  await drawAfter([celo('3000'), rate, hidden], <TokenBalance showBalanceToggle />)
  expect(document.body.textContent).not.toMatch(/\d/)
})
