import { screen } from '@testing-library/react'
import { Screens } from 'src/navigator/Screens'
import { ensurePincode } from 'src/pincode/authentication'
import { drawScreen, typePin, untilScreen } from 'testing/drawScreen'
import { type AppWithWallet, startAppWithWallet } from 'testing/startApp'

let app: AppWithWallet

beforeAll(async () => {
  app = await startAppWithWallet()
})

test('the ready wallet shows its money, and its PIN opens it', async () => {
  await drawScreen(Screens.TabNavigator, { initialScreen: Screens.TabWallet }, { store: app.store })
  await screen.findByText('$1,906.00')

  const opened = ensurePincode(undefined, true)
  await typePin(app.wallet.pin)
  expect(await opened).toBe(true)
  await untilScreen(Screens.TabWallet)
})
