import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import EarnCard from 'src/earn/discover/EarnCard'
import PoolCard from 'src/earn/home/PoolCard'
import { EarnTabType } from 'src/earn/types'
import { translator } from 'src/i18n/translator'
import { Screens } from 'src/navigator/Screens'
import { experiments } from 'src/platform/experiments'
import { fetchPositionsStart } from 'src/positions/slice'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { NetworkId } from 'src/web3/networks'
import { draw } from 'testing/draw'
import { drawScreen } from 'testing/drawScreen'
import { madeUpPool, withPositions } from 'testing/pools'
import { mergeStates } from 'testing/state'
import { store } from 'testing/store'
import { holding, madeUpToken } from 'testing/tokens'

const one = madeUpToken('ONE')
const two = madeUpToken('TWO', { networkId: NetworkId['base-sepolia'] })
const joined = madeUpPool(one, { balance: '10', priceUsd: '2' })
const open = madeUpPool(two)
const unknown = madeUpPool(madeUpToken('ODD'), { balance: '1' })
const state = { ...holding(one, two), ...withPositions(joined, unknown, open) }

const listed = () =>
  screen.queryAllByTestId(/^PoolCard\//).map(({ textContent }) => textContent.slice(0, 3))

beforeEach(() => experiments.overrideGate('show_positions', true))

test('tabs and the network filter narrow the pools whose tokens are known', async () => {
  await drawScreen(Screens.EarnHome, undefined, { state })
  expect(listed()).toEqual(['ONE', 'TWO'])
  fireEvent.click(screen.getByText('My Pools'))
  await waitFor(() => expect(listed()).toEqual(['ONE']))

  fireEvent.click(await screen.findByText('Base Sepolia'))
  expect(listed()).toEqual([])
  expect(screen.queryByText('You haven’t joined any pools yet')).toBeNull()
  fireEvent.click(screen.getByText('All Pools'))
  await waitFor(() => expect(listed()).toEqual(['TWO']))
  fireEvent.click(screen.getByText('All Networks'))
  expect(listed()).toEqual(['ONE', 'TWO'])
})

test('a wallet that has joined no pool is told so', async () => {
  await drawScreen(
    Screens.EarnHome,
    { activeEarnTab: EarnTabType.MyPools },
    { state: { ...state, ...withPositions(open) } }
  )
  screen.getByText('You haven’t joined any pools yet')
})

test.each([
  { pools: [open], hoursOld: 11, fails: false },
  { pools: [open], hoursOld: 13, fails: true },
  { pools: [], hoursOld: 0, fails: true },
])(
  'a failed fetch with $pools.length pools of $hoursOld hours ago shows as a failure: $fails',
  async ({ pools, hoursOld, fails }) => {
    const positionsFetchedAt = Date.now() - hoursOld * ONE_HOUR_IN_MILLIS
    await drawScreen(Screens.EarnHome, undefined, {
      state: mergeStates(
        { ...state, ...withPositions(...pools) },
        { positions: { status: 'error', positionsFetchedAt } }
      ),
    })
    expect(!!screen.queryByText('Try again')).toBe(fails)
    expect(listed()).toEqual(fails ? [] : ['TWO'])
    act(() => void store.dispatch(fetchPositionsStart()))
    expect(screen.queryByText('Unable to load pools')).toBeNull()
  }
)

test.each([
  ['3', ['4.01%', '$3,000.00', '$66.00']],
  [null, ['4.01%', '$--', '$--']],
])('at a rate of %s a card counts all money once: %j', async (usdToLocalRate, figures) => {
  const { tokenId } = one
  const pool = madeUpPool(one, {
    balance: '10',
    priceUsd: '2',
    dataProps: {
      tvl: '1000',
      yieldRates: [{ label: 'Interest', percentage: 4.005, tokenId }],
      earningItems: [
        { label: 'Interest', amount: '4', tokenId, includedInPoolBalance: true },
        { label: 'Rewards', amount: '1', tokenId },
        { label: 'Points', amount: '500', tokenId: 'unknown' },
      ],
    },
  })
  await draw(<PoolCard pool={pool} />, {
    state: mergeStates(state, { localCurrency: { usdToLocalRate } }),
  })
  expect(screen.getAllByText(/%|\$/).map(({ textContent }) => textContent)).toEqual(figures)
})

test.each([
  [[joined, open, unknown], 'Active PoolsDeposit & Earnings$21.00Pools supplied2'],
  [[open], 'Earn on your cryptoDeposit and earn'],
])('Discover sums up the pools that are joined, or invites (%#)', async (pools, text) => {
  await draw(<EarnCard />, { state: { ...state, ...withPositions(...pools) } })
  expect(screen.getByRole('button').textContent).toContain(text)
})

test('the end of the onboarding leads through the introduction to all pools', async () => {
  await drawScreen(Screens.ChooseYourAdventure, undefined, { state })
  fireEvent.click(screen.getByText(translator.t('chooseYourAdventure.options.earn')))
  fireEvent.click(await screen.findByText('Start Earning'))
  await waitFor(() => expect(listed()).toEqual(['ONE', 'TWO']))
})
