/*
 * Checks one started app from two sides: its screens show the funded wallet's money, and a saga on
 * the same store unlocks the account.
 */
import { screen } from '@testing-library/react'
import { Screens } from 'src/navigator/Screens'
import { clearPasswordCaches } from 'src/pincode/PasswordCache'
import { getConnectedUnlockedAccount } from 'src/web3/saga'
import { drawScreen, typePin, untilScreen } from 'testing/drawScreen'
import { type AppWithWallet, startAppWithWallet } from 'testing/startApp'

let app: AppWithWallet

beforeAll(async () => {
  app = await startAppWithWallet()
})

test('the ready wallet shows its money, and its PIN unlocks its key', async () => {
  await drawScreen(Screens.TabNavigator, { initialScreen: Screens.TabWallet }, { store: app.store })
  await screen.findByText('$1,906.00')

  // Starting the app has already remembered the PIN.
  clearPasswordCaches()
  // Not awaited here, since the PIN is typed only afterwards.
  const unlocked = app.run(getConnectedUnlockedAccount)
  await typePin(app.wallet.pin)
  expect(await unlocked).toBe(app.wallet.address)
  await untilScreen(Screens.TabWallet)
})
