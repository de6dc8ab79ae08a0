import { poolId, pools } from 'services/earn/pools'
import { prepareTransactions } from 'src/chain/prepareTransactions'
import { getSerializablePreparedTransactions } from 'src/chain/serializableTransactions'
import { refreshPositions } from 'src/positions/actions'
import { getHooksApiFunctionUrl } from 'src/positions/api'
import {
  earnPositionsSelector,
  positionsWithClaimableRewardsSelector,
} from 'src/positions/selectors'
import {
  executeShortcut,
  previewModeDisabled,
  previewModeEnabled,
  triggerShortcut,
} from 'src/positions/slice'
import { rawShortcutTransactionsToTransactionRequests } from 'src/positions/transactions'
import { feeCurrenciesSelector } from 'src/tokens/selectors'
import { fetchTokenBalances } from 'src/tokens/slice'
import { control } from 'testing/control'
import { type AppWithWallet, startAppWithWallet } from 'testing/startApp'
import { until } from 'testing/until'

let app: AppWithWallet
const state = () => app.state().positions
const untilFetched = () => until(() => ['success', 'error'].includes(state().status))
const next = (name: string, answer: object) =>
  control(app.services, '/next', { path: `/api/hooks-api/${name}`, ...answer })
const give = (what: 'deposit' | 'reward', appId: string, amount: string) =>
  control(app.services, `/pools/${what}`, { address: app.wallet.address, appId, amount })

async function refresh() {
  await untilFetched()
  app.dispatch(refreshPositions())
  await untilFetched()
}

beforeAll(async () => {
  app = await startAppWithWallet({ gates: { allow_hooks_preview: true } })
  await untilFetched()
})

test.each([
  ['https://a.example/hooks', 'https://a.example/hooks/v2/getShortcuts'],
  ['https://a.example/hooks/?key=1', 'https://a.example/hooks/v2/getShortcuts?key=1'],
  ['http://a.example:18000#top', 'http://a.example:18000/v2/getShortcuts'],
])('a function below %s', (base, url) => {
  expect(getHooksApiFunctionUrl(base, 'v2/getShortcuts')).toBe(url)
})

test('a pool that the wallet holds comes first, once, and grows', async () => {
  await give('deposit', 'lantern', '100')
  await control(app.services, '/pools/time', { days: 365 })
  await refresh()
  expect(state().earnPositionIds).toEqual(pools.map(poolId))
  const [held, ...others] = earnPositionsSelector(app.state())
  expect(others.map(({ appId, balance }) => `${appId} ${balance}`)).toEqual([
    'harbor 0',
    'orchard 0',
  ])
  expect(Number(held!.balance) * Number(held!.pricePerShare[0])).toBeCloseTo(111.2, 2)
})

test.each([
  ['getEarnPositions', { status: 503 }],
  ['getPositions', { body: 'no JSON' }],
  ['getPositions', { body: { data: [null] } }],
])('what is known stays when %s answers %j', async (name, answer) => {
  await refresh()
  const known = state().positions
  await next(name, answer)
  await refresh()
  expect(state().status).toBe('error')
  expect(state().positions).toBe(known)
})

test('a bad position is dropped, and the good ones are kept with all their fields', async () => {
  const pool = earnPositionsSelector(app.state())[0]!
  // A level of safety that the app doesn't know must not hide the risks.
  const safety = { ...pool.dataProps.safety, level: 'unrated' }
  const good = { ...pool, supply: '7', dataProps: { ...pool.dataProps, safety } }
  const otherAddress = { address: `0x${'1'.repeat(40)}` }
  const bad = [
    { balance: '1e999999' },
    { tokens: [null] },
    { displayProps: { title: {} } },
    otherAddress,
    { tokens: [{ ...pool.tokens[0], ...otherAddress }] },
  ]
  const data = [...bad.map((fault, index) => ({ ...good, ...fault, positionId: `${index}` })), good]
  await next('getPositions', { body: { data } })
  await refresh()
  expect(state().positions).toHaveLength(pools.length)
  expect(state().positions[0]).toEqual(good)
  expect(state().hasGaps).toBe(true)
})

test('a position that cannot be read this time stays as it was', async () => {
  await refresh()
  const [known, other] = state().positions
  expect(state().hasGaps).toBe(false)
  await next('getPositions', { body: { data: [{ ...known, balance: 'abc' }, other] } })
  await refresh()
  expect(state()).toMatchObject({ status: 'success', hasGaps: false })
  expect(state().positions).toContainEqual(known)
})

test('what changes while the service is slow to answer is there soon after', async () => {
  await refresh()
  const held = () => earnPositionsSelector(app.state()).find(({ appId }) => appId === 'harbor')!
  await next('getPositions', { body: { data: [] }, delay: 500 })
  app.dispatch(refreshPositions())
  await until(() => state().status === 'loading')
  await give('deposit', 'harbor', '5')
  const now = Date.now()
  const clock = jest.spyOn(Date, 'now').mockReturnValue(now + 3000)
  app.dispatch(fetchTokenBalances({ showLoading: false }))
  clock.mockRestore()
  await until(() => Number(held().balance) > 0)
})

test('an answer from before the preview began is dropped, and the preview is asked', async () => {
  await untilFetched()
  app.dispatch(refreshPositions())
  expect(state().status).toBe('loading')
  app.dispatch(previewModeEnabled(`${app.services.urls.api}/nothing-here`))
  await untilFetched()
  expect(state()).toMatchObject({ status: 'error', positions: [] })

  app.dispatch(previewModeDisabled())
  await until(() => state().status === 'success' && state().shortcutsStatus === 'success')
})

test('a reward is claimed; a trigger or a send that fails leaves it to be claimed', async () => {
  await give('reward', 'orchard', '2.5')
  await refresh()
  const [reward] = positionsWithClaimableRewardsSelector(app.state())
  const { appId, appName, networkId, positionId, address, claimableShortcut } = reward!
  const run = () => state().triggeredShortcutsStatus.reward!
  const outcome = async () => {
    await until(() => !['loading', 'accepting'].includes(run().status))
    return run().status
  }
  const trigger = () => {
    const position = { appId, networkId, positionId, positionAddress: address }
    const data = { ...position, address: app.wallet.address, shortcutId: claimableShortcut.id }
    app.dispatch(triggerShortcut({ id: 'reward', appName, appImage: '', data }))
    return outcome()
  }

  await next('triggerShortcut', { status: 500 })
  expect(await trigger()).toBe('error')
  expect(await trigger()).toBe('pendingAccept')

  const prepared = await prepareTransactions({
    feeCurrencies: await until(() => {
      const tokens = feeCurrenciesSelector(app.state(), networkId)
      return tokens.length > 0 && tokens
    }),
    baseTransactions: rawShortcutTransactionsToTransactionRequests(run().transactions),
    origin: 'shortcut',
  })
  if (prepared.type !== 'possible') throw new Error(prepared.type)
  const [claim] = getSerializablePreparedTransactions(prepared.transactions)
  const execute = (change: object) => {
    app.dispatch(
      executeShortcut({ id: 'reward', preparedTransactions: [{ ...claim!, ...change }] })
    )
    return outcome()
  }
  expect(await execute({ to: 'nowhere' })).toBe('error')
  expect(app.state().alert?.underlyingError).toBe('dappShortcuts.claimRewardFailure')
  expect(await execute({})).toBe('success')

  await app.services.chains['celo-alfajores'].mine()
  await refresh()
  expect(positionsWithClaimableRewardsSelector(app.state())).toEqual([])
})
