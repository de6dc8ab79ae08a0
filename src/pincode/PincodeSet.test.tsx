import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { runSaga } from 'redux-saga'
import { PincodeType } from 'src/account/types'
import { updateRemoteConfigValues } from 'src/app/actions'
import type { RemoteConfigValues } from 'src/firebase/types'
import { navigationRef } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { checkPin } from 'src/pincode/checkPin'
import { clearPasswordCaches, getCachedPin } from 'src/pincode/PasswordCache'
import { getPasswordForPin } from 'src/pincode/password'
import { getOrCreateAccount } from 'src/web3/saga'
import { getStoredMnemonic } from 'src/web3/storedPhrases'
import { drawScreen, typePin, untilScreen } from 'testing/drawScreen'
import { store } from 'testing/store'

beforeEach(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => {})
  }
  store.dispatch(
    updateRemoteConfigValues({ pincodeUseExpandedBlocklist: true } as RemoteConfigValues)
  )
  await drawScreen(Screens.PincodeSet)
})

test('a weak PIN is refused, a mistyped one starts again, and a confirmed one counts', async () => {
  await screen.findByText('Step 1 of 3')
  for (const weak of ['111111', '250785']) {
    await typePin(weak)
    await screen.findByText('Please use a stronger PIN')
    await typePin('8')
    await waitFor(() => expect(screen.queryByText('Please use a stronger PIN')).toBeNull())
    fireEvent.click(screen.getByTestId('Backspace'))
  }

  await typePin('853911')
  await screen.findByText('Enter your PIN again')
  await typePin('853912')
  await screen.findByText("The PINs didn't match")
  expect(store.getState().account.pincodeType).toBe(PincodeType.Unset)

  await typePin('853911')
  await screen.findByText('Enter your PIN again')
  await typePin('853911')
  await untilScreen(Screens.SignInWithEmail)
  expect(store.getState().account.pincodeType).toBe(PincodeType.CustomPin)
  expect(getCachedPin('default')).toBe('853911')
})

test('who goes back and chooses another PIN opens the new wallet with that one', async () => {
  const choose = async (pin: string) => {
    await typePin(pin)
    await screen.findByText('Enter your PIN again')
    await typePin(pin)
    await untilScreen(Screens.SignInWithEmail)
  }
  await choose('853911')
  const address = await runSaga(store, getOrCreateAccount).toPromise()
  act(() => navigationRef.goBack())
  await choose('730461')
  clearPasswordCaches()
  expect(await checkPin('730461', address)).toBe(true)
  expect(await getStoredMnemonic(address, await getPasswordForPin('730461'))).toBeTruthy()
})
