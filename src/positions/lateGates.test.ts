import { patchUpdateStatsigUser } from 'src/statsig'
import { control } from 'testing/control'
import { startAppWithWallet } from 'testing/startApp'
import { until } from 'testing/until'

test('pools and shortcuts are fetched when their gates open after the first refresh', async () => {
  const gates = (isOn: boolean) => ({ show_positions: isOn, show_claim_shortcuts: isOn })
  const app = await startAppWithWallet({ gates: gates(false), funded: false })
  await until(() => Object.keys(app.state().tokens.tokenBalances).length)
  expect(app.state().positions.status).toBe('idle')

  await control(app.services, '/gates', gates(true))
  await patchUpdateStatsigUser()
  await until(
    () => app.state().positions.positions.length && app.state().positions.shortcuts.length
  )
})
