/*
 * Starts the app with a failing sign-in request, and checks that the error is shown and that the
 * sign-in still succeeds later.
 */
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { errorSelector } from 'src/alert/selectors'
import { setNetworkConnectivity } from 'src/networkInfo/actions'
import { startAppWithWallet } from 'testing/startApp'
import { until } from 'testing/until'

test('a sign-in that has failed often is told, and comes when the network is back', async () => {
  const { fetch } = globalThis
  let failures = 0
  const network = jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, ...options) => {
    // Other requests go through the real fetch, saved before the spy replaces it.
    if (!String(url).includes('accounts:signUp')) return fetch(url, ...options)
    failures++
    throw new TypeError('No network')
  })
  const app = await startAppWithWallet({ funded: false })
  for (let attempt = 1; attempt <= 4; attempt++) {
    // Waiting for the failure first ties one reconnection to one new attempt. The error comes with
    // the third, so it is there by the fourth.
    await until(() => failures === attempt)
    app.dispatch(setNetworkConnectivity(true))
  }
  expect(errorSelector(app.state())).toBe(ErrorMessages.FIREBASE_FAILED)

  await until(() => failures === 5)
  network.mockRestore()
  app.dispatch(setNetworkConnectivity(true))
  const users = `${app.services.urls.base}/firebase/database/users.json`
  await until(async () => (await (await fetch(users)).text()).includes(app.wallet.address))
})
