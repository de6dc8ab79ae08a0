import { refreshAllBalances } from 'src/home/actions'
import { Screens } from 'src/navigator/Screens'
import { experiments } from 'src/platform/experiments'
import { patchUpdateStatsigUser } from 'src/statsig'
import { updateTransactions } from 'src/transactions/slice'
import { NetworkId } from 'src/web3/networks'
import { control } from 'testing/control'
import { drawScreen } from 'testing/drawScreen'
import { type AppWithWallet, startAppWithWallet } from 'testing/startApp'
import { until } from 'testing/until'

const gates = (isOn: boolean) => ({ show_positions: isOn, show_claim_shortcuts: isOn })
let app: AppWithWallet

beforeAll(async () => {
  app = await startAppWithWallet({ gates: gates(false) })
})

test('pools and shortcuts are fetched when their gates open after the first refresh', async () => {
  await until(() => Object.keys(app.state().tokens.tokenBalances).length)
  expect(app.state().positions.status).toBe('idle')

  await control(app.services, '/gates', gates(true))
  await patchUpdateStatsigUser()
  await until(
    () => app.state().positions.positions.length && app.state().positions.shortcuts.length
  )
})

test('a network that joins while a refresh runs is asked for its money too', async () => {
  const offerOn = async (...networkIds: string[]) => {
    const features = { showBalances: networkIds, showPositions: networkIds }
    await control(app.services, '/configs', { multi_chain_features: features })
    await patchUpdateStatsigUser()
  }
  const balances = () => app.state().tokens.tokenBalances
  await offerOn('celo-alfajores')
  await drawScreen(Screens.TabNavigator, undefined, { store: app.store })
  await until(() => balances()['base-sepolia:native']?.balance === '0')

  const fetched = jest.spyOn(globalThis, 'fetch')
  const askedForPositions = () =>
    fetched.mock.calls.map(([url]) => String(url)).filter((url) => url.includes('/getPositions'))
  await control(app.services, '/next', { path: '/api/hooks-api/getPositions', delay: 1000 })
  app.dispatch(refreshAllBalances())
  await until(() => askedForPositions().length)
  await offerOn('celo-alfajores', 'base-sepolia')
  await until(() => Number(balances()['base-sepolia:native']?.balance) > 0)
  await until(() => askedForPositions().some((url) => url.includes('base-sepolia')))
})

test.each([
  ['a refresh', refreshAllBalances()],
  [
    'news in the feed',
    updateTransactions({ networkId: NetworkId['celo-alfajores'], transactions: [] }),
  ],
])(
  'after %s the networks are asked for again, as long as no service has named them',
  async (_, news) => {
    const { getConfig } = experiments
    const unanswered = jest
      .spyOn(experiments, 'getConfig')
      .mockImplementation((name) => ({ ...getConfig(name), isAnswered: false }))
    const version = experiments.version()
    app.dispatch(news)
    await until(() => experiments.version() > version)
    unanswered.mockRestore()
  }
)
