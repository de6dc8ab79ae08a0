import { fireEvent, screen, within } from '@testing-library/react'
import { AgeCard } from 'src/earn/poolInfo/Cards'
import DepositAndEarningsCard from 'src/earn/poolInfo/DepositAndEarningsCard'
import * as NavigationService from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { experiments } from 'src/platform/experiments'
import type { EarnPosition, Position } from 'src/positions/types'
import type { StoredTokenBalance } from 'src/tokens/types'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'
import { draw } from 'testing/draw'
import { drawScreen } from 'testing/drawScreen'
import { madeUpPool, positionToken, withPositions } from 'testing/pools'
import { mergeStates } from 'testing/state'
import { holding, madeUpToken } from 'testing/tokens'

const asset = madeUpToken('ONE', { balance: '0' })
const bonus = madeUpToken('BON', { priceUsd: '0.5', isSwappable: true })

const navigate = jest.spyOn(NavigationService, 'navigate').mockImplementation(() => {})
beforeEach(() => {
  navigate.mockClear()
  experiments.overrideGate('show_positions', true)
})

const openPool = (pool: EarnPosition, tokens: StoredTokenBalance[], ...others: Position[]) =>
  drawScreen(
    Screens.EarnPoolInfoScreen,
    { pool },
    {
      state: {
        ...holding(...tokens),
        ...withPositions(pool, ...others),
        app: { showSwapMenuInDrawerMenu: true },
      },
    }
  )

const choicesOf = async (sheet: string) =>
  within(await screen.findByTestId(`Earn/${sheet}`)).getAllByTestId(/ActionCard/)

describe('the card of deposit and earnings', () => {
  // 10 shares of 1.5 ONE each, at 2 dollars: 30 dollars, of which 4 are interest.
  const pool = madeUpPool(asset, {
    balance: '10',
    priceUsd: '3',
    pricePerShare: ['1.5'],
    dataProps: {
      earningItems: [
        { label: 'Interest', amount: '8', tokenId: bonus.tokenId, includedInPoolBalance: true },
        { label: 'Rewards', amount: '2', tokenId: bonus.tokenId },
      ],
    },
  })

  test.each([
    ['10', '2', ['$310.00', '$260.00 (13.00 ONE)', '$40.00 (8.00 BON)', '$10.00 (2.00 BON)']],
    [null, '2', ['$--', '$-- (13.00 ONE)', '$-- (8.00 BON)', '$-- (2.00 BON)']],
    ['1', undefined, ['$31.00', '$0.00 (11.00 ONE)', '$4.00 (8.00 BON)', '$1.00 (2.00 BON)']],
  ])('at a rate of %s and a price of %s', async (usdToLocalRate, priceUsd, figures) => {
    await draw(<DepositAndEarningsCard earnPosition={pool} onInfoIconPress={() => {}} />, {
      state: mergeStates(holding({ ...asset, priceUsd }, bonus), {
        localCurrency: { usdToLocalRate },
      }),
    })
    expect(screen.getAllByText(/\$/).map(({ textContent }) => textContent)).toEqual(figures)
  })
})

test.each([
  [20, '20 days'],
  [835, '2 years, 3 months'],
  [-3, 'Less than a day'],
  [Number.NaN, '--'],
])('a pool made %s days ago is of the age "%s"', async (days, age) => {
  const made = new Date(Date.now() - (days + 0.5) * ONE_DAY_IN_MILLIS)
  await draw(<AgeCard ageOfPool={made} onInfoIconPress={() => {}} />)
  screen.getByText(age)
})

test('each card opens its own explanation, and the risks unfold', async () => {
  const risks = [{ isPositive: false, title: 'Not audited', category: 'Platform' }]
  const pool = madeUpPool(asset, {
    dataProps: { manageUrl: 'https://example.com', safety: { level: 'medium', risks } },
  })
  await openPool(pool, [asset])
  expect(screen.getAllByTestId(/Card$/).map(({ textContent }) => textContent)).toEqual([
    'Yield Rate--',
    'Safety ScoreView More Details',
    'TVL$--',
  ])
  screen.getByLabelText('2/3')
  fireEvent.click(screen.getByText('View More Details'))
  screen.getByText('Not audited')

  const explanation = within(await screen.findByTestId('InfoBottomSheet'))
  fireEvent.click(screen.getByText('Safety Score'))
  explanation.getByText('View More Safety Score Details On Vault')
  fireEvent.click(screen.getByText('TVL'))
  explanation.getByText('Total Value Locked (TVL)')
})

test.each([
  { tokens: [asset], gate: true, choices: ['Transfer'] },
  { tokens: [asset, bonus], gate: false, choices: ['Swap', 'Transfer'] },
  { tokens: [asset, { ...bonus, balance: '0' }], gate: true, choices: ['Transfer'] },
  {
    tokens: [{ ...asset, isCashInEligible: true }, bonus],
    gate: true,
    choices: ['SwapAndDeposit', 'Add'],
  },
])('without the token, Deposit offers $choices', async ({ tokens, gate, choices }) => {
  experiments.overrideGate('show_swap_and_deposit', gate)
  await openPool(madeUpPool(asset), tokens)
  expect(screen.queryByTestId('WithdrawButton')).toBeNull()
  fireEvent.click(screen.getByTestId('DepositButton'))
  expect(navigate).not.toHaveBeenCalled()
  const cards = await choicesOf('BeforeDepositBottomSheet')
  expect(cards.map(({ dataset }) => dataset.testid?.split('/').at(-1))).toEqual(choices)
})

test('with the token, Deposit asks for the amount; without partial withdrawals, Withdraw exits', async () => {
  experiments.overrideGate('allow_earn_partial_withdrawal', false)
  const pool = madeUpPool(asset, { balance: '1' })
  await openPool(pool, [{ ...asset, balance: '1' }])
  fireEvent.click(screen.getByTestId('DepositButton'))
  fireEvent.click(screen.getByTestId('WithdrawButton'))
  expect(navigate.mock.calls).toEqual([
    [Screens.EarnEnterAmount, { pool }],
    [Screens.EarnConfirmationScreen, { pool, mode: 'Exit' }],
  ])
})

test('a pool whose token the wallet does not know can still be left', async () => {
  await openPool(madeUpPool(asset, { balance: '1' }), [])
  screen.getByTestId('WithdrawButton')
  expect(screen.queryByTestId('DepositButton')).toBeNull()
})

test.each([
  ['0', 'rewards', true, [/^WithdrawWithdraw .* in the pool$/, /^ExitExiting .* in the pool$/]],
  ['1', 'rewards', false, [/^WithdrawWithdraw .* pool$/, /^Claim Rewards/, /including rewards$/]],
  ['1', 'fees', true, [/^Withdraw and Claim.* earnings/, /^Claim Earnings/, /including earnings$/]],
])(
  'the ways out with %s waiting, called %s, paid with a withdrawal: %s',
  async (balance, claimType, withdrawalIncludesClaim, texts) => {
    const pool = madeUpPool(asset, {
      balance: '1',
      dataProps: { claimType, withdrawalIncludesClaim, rewardsPositionIds: ['rewards'] },
    })
    await openPool(pool, [asset], {
      ...pool,
      type: 'contract-position',
      positionId: 'rewards',
      balanceUsd: '0',
      tokens: [positionToken(bonus, { balance })],
    })
    const cards = await choicesOf('WithdrawBottomSheet')
    expect(cards.map(({ textContent }) => textContent)).toEqual(texts.map(expect.stringMatching))
  }
)
