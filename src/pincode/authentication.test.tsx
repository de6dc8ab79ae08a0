import { act, cleanup, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { runSaga } from 'redux-saga'
import { setPincodeSuccess } from 'src/account/actions'
import { PincodeType } from 'src/account/types'
import { storeSECP256k1PrivateKey } from 'src/keylessBackup/keychain'
import { navigationRef, navigatorIsReadyRef } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { loadScreen } from 'src/navigator/screenLoader'
import { ensurePincode, getPassword, getPasswordSaga } from 'src/pincode/authentication'
import { checkPin } from 'src/pincode/checkPin'
import { clearPasswordCaches, getCachedPin, setCachedPin } from 'src/pincode/PasswordCache'
import {
  getPasswordForPin,
  getPasswordHashForPin,
  passwordHashStorageKey,
  retrieveOrGeneratePepper,
} from 'src/pincode/password'
import { removeAccountLocally } from 'src/pincode/removeAccountLocally'
import {
  CANCELLED_PIN_INPUT,
  rememberPin,
  requestPincodeInput,
} from 'src/pincode/requestPincodeInput'
import { keychain } from 'src/platform/keychain'
import { retrieveStoredItem } from 'src/storage/keychain'
import { pause } from 'src/utils/waiting'
import { setAccount } from 'src/web3/actions'
import { getConnectedUnlockedAccount } from 'src/web3/saga'
import { unlock } from 'src/web3/secretChanges'
import { drawNavigator, START, typePin } from 'testing/drawScreen'
import { store } from 'testing/store'

const account = '0x58A57ed9d8d624cBD12e2C467D34787555bB1b25'

beforeAll(() => loadScreen(Screens.PincodeEnter))

beforeEach(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => {})
  }
  await removeAccountLocally(account)
  await drawNavigator({ state: { account: { pincodeType: PincodeType.CustomPin } } })
})

afterEach(async () => {
  cleanup()
  jest.restoreAllMocks()
  // A finished PIN request is shared for half a second.
  await pause(600)
})

const leave = async () => {
  await screen.findByText('Enter PIN')
  act(() => navigationRef.goBack())
}

test('callers that come together share one PIN, and each gets its hash stored that asks for it', async () => {
  await rememberPin('112233')
  clearPasswordCaches()
  const passwords = Promise.all([
    getPassword(account, false),
    getPassword(account, false, true),
    getPassword(account),
  ])
  await typePin('112233')
  const password = await getPasswordForPin('112233')
  expect(await passwords).toEqual([password, password, password])
  expect(password).toMatch(/^[0-9a-f]{128}112233$/)
  expect(await retrieveStoredItem(passwordHashStorageKey(account))).toBe(
    await getPasswordHashForPin('112233')
  )
})

test('whoever asks while the PIN screen is left, or right after, hears of it', async () => {
  const asked = [getPassword(account), getPassword(account)]
  const outcomes = Promise.allSettled(asked)
  store.dispatch(setAccount(account))
  const payment = runSaga(store, getConnectedUnlockedAccount).toPromise()
  const paymentFails = expect(payment).rejects.toThrow('pinInputCanceled')
  await leave()
  const cancelled = { status: 'rejected', reason: CANCELLED_PIN_INPUT }
  expect(await outcomes).toEqual([cancelled, cancelled])
  await expect(getPassword(account)).rejects.toBe(CANCELLED_PIN_INPUT)
  await paymentFails
})

test('what only the owner may see takes the right PIN, whatever is remembered', async () => {
  setCachedPin('default', '112233')
  await getPassword(account, false, true)
  store.dispatch(setAccount(account))
  const shown = ensurePincode()
  await typePin('112234')
  await screen.findByText('Incorrect PIN')
  await typePin('112233')
  expect(await shown).toBe(true)

  const refused = ensurePincode()
  await leave()
  expect(await refused).toBe(false)
})

test('a key that is stored once its owner has typed the PIN keeps no other change waiting', async () => {
  store.dispatch(setAccount(account))
  const stored = storeSECP256k1PrivateKey(`0x${'ab'.repeat(32)}`, account)
  const refused = expect(stored).rejects.toBe(CANCELLED_PIN_INPUT)
  await screen.findByText('Enter PIN')
  await expect(unlock(account, 'password')).rejects.toThrow('No mnemonic found') // has had its turn
  await leave()
  await refused
})

test('the PIN of a new wallet must be the one that was chosen, however long ago', async () => {
  await rememberPin('112233')
  clearPasswordCaches() // five minutes later
  const password = getPassword(account, false, true)
  await typePin('112234')
  await screen.findByText('Incorrect PIN')
  await typePin('112233')
  expect(await password).toMatch(/112233$/)
})

test('without a chosen PIN to compare with, it is asked for twice', async () => {
  const password = getPassword(account, false, true)
  await typePin('111111')
  await screen.findByText('Please use a stronger PIN')
  await typePin('445566')
  await screen.findByText('Enter your PIN again to confirm')
  await typePin('445567')
  await screen.findByText("The PINs didn't match")
  await typePin('445566')
  await screen.findByText('Enter your PIN again to confirm')
  expect(getCachedPin('default')).toBeNull()
  await typePin('445566')
  expect(await password).toMatch(/445566$/)
})

test('a PIN is proved by its hash, can be typed on a keyboard, and a newer request takes over', async () => {
  setCachedPin('default', '112233')
  await getPassword(account, false, true)
  clearPasswordCaches()
  expect(await checkPin('112234', account)).toBe(false)

  const first = requestPincodeInput(true, true, account)
  const firstOutcome = expect(first).rejects.toBe(CANCELLED_PIN_INPUT)
  await screen.findByText('Enter PIN')
  const second = getPassword(account)
  await firstOutcome
  await userEvent.keyboard('112299')
  await screen.findByText('Incorrect PIN')
  screen.getByText(/reinstall Zentavo and restore your wallet/)
  await userEvent.keyboard('11229{Backspace}33')
  expect(await second).toMatch(/112233$/)
})

test('a PIN that cannot be checked now is not called wrong, and can be tried again', async () => {
  setCachedPin('default', '112233')
  await getPassword(account, false, true)
  clearPasswordCaches()
  const locked = jest.spyOn(keychain, 'read').mockRejectedValue(new Error('The phone is locked'))
  const request = requestPincodeInput(true, true, account)
  await typePin('112233')
  await screen.findByText('Unable to unlock your account')
  locked.mockRestore()
  await userEvent.keyboard('{Backspace}3')
  expect(await request).toBe('112233')
})

test('two first calls make one pepper', async () => {
  const [first, second] = await Promise.all([
    retrieveOrGeneratePepper('one'),
    retrieveOrGeneratePepper('other'),
  ])
  expect(first).toBe(second)
  expect(await retrieveStoredItem('PEPPER')).toBe(first)
})

test('a kind of PIN that this version does not know fails, and nobody is asked for one', async () => {
  store.dispatch(setPincodeSuccess('Pattern' as PincodeType))
  await expect(runSaga(store, getPasswordSaga, account).toPromise()).rejects.toThrow(
    'Unsupported Pincode Type Pattern'
  )
  expect(await ensurePincode()).toBe(false)
  expect(navigationRef.getCurrentRoute()?.name).toBe(START)
})

test('a PIN screen that cannot open ends the request', async () => {
  navigatorIsReadyRef.current = false
  jest.useFakeTimers()
  const request = expect(requestPincodeInput()).rejects.toThrow('could not be opened')
  await jest.advanceTimersByTimeAsync(30_000)
  jest.useRealTimers()
  await request
})
