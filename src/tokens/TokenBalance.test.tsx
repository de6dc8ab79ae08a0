import { configureStore, type UnknownAction } from '@reduxjs/toolkit'
import { render, screen } from '@testing-library/react'
import type { ReactElement } from 'react'
import { Provider } from 'react-redux'
import { toggleHideBalances } from 'src/app/actions'
import { fetchCurrentRateSuccess } from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { experiments } from 'src/platform/experiments'
import { fetchPositionsSuccess } from 'src/positions/slice'
import type { Position } from 'src/positions/types'
import { rootReducer } from 'src/root/rootReducer'
import { fetchTokenBalances, fetchTokenBalancesFailure, setTokenBalances } from 'src/tokens/slice'
import TokenBalance from 'src/tokens/TokenBalance'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { NetworkId } from 'src/web3/networks'

const celo = (balance: string, priceFetchedAt = Date.now()) =>
  setTokenBalances({
    celo: {
      tokenId: 'celo',
      networkId: NetworkId['celo-alfajores'],
      address: '0x1',
      symbol: 'CELO',
      name: 'Celo',
      decimals: 18,
      balance,
      priceUsd: '0.5',
      priceFetchedAt,
    },
  })
const rate = fetchCurrentRateSuccess(LocalCurrencyCode.USD, '1', Date.now())
const hidden = toggleHideBalances()
const positions = fetchPositionsSuccess({
  positions: [
    { type: 'contract-position', balanceUsd: '5', tokens: [{ balance: '1' }] } as Position,
  ],
  earnPositionIds: [],
  fetchedAt: Date.now(),
})

function renderAfter(actions: UnknownAction[], element: ReactElement) {
  const store = configureStore({ reducer: rootReducer })
  for (const action of actions) store.dispatch(action)
  render(<Provider store={store}>{element}</Provider>)
}

beforeEach(() => jest.spyOn(experiments, 'checkGate').mockReturnValue(true))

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
])('the total while %s', (_, actions, expected) => {
  renderAfter(actions, <TokenBalance singleTokenViewEnabled={false} showBalanceToggle />)
  expect(screen.getByTestId('TotalTokenBalance').textContent).toBe(expected)
})

test('the only token shows its amount even while its value is unknown', () => {
  renderAfter([celo('3000')], <TokenBalance />)
  expect(screen.getByTestId('TotalTokenBalance').textContent).toBe('$-')
  expect(screen.getByText('3,000.00 CELO')).toBeTruthy()
})

test('nothing is left to read of what the user hides', () => {
  renderAfter([celo('3000'), rate, hidden], <TokenBalance showBalanceToggle />)
  expect(document.body.textContent).not.toMatch(/\d/)
})
