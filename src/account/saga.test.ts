import type { UnknownAction } from '@reduxjs/toolkit'
import { runSaga } from 'redux-saga'
import {
  clearStoredAccount,
  initializeAccount,
  initializeAccountSuccess,
  setPincodeSuccess,
} from 'src/account/actions'
import {
  clearStoredAccountSaga,
  handlePreviouslyVerifiedPhoneNumber,
  handleUpdateAccountRegistration,
  initializeAccountSaga,
} from 'src/account/saga'
import { PincodeType } from 'src/account/types'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { phoneNumberRevoked } from 'src/app/actions'
import { storeSECP256k1PrivateKey } from 'src/keylessBackup/keychain'
import { checkPin } from 'src/pincode/checkPin'
import { getPasswordForPin } from 'src/pincode/password'
import { rememberPin } from 'src/pincode/requestPincodeInput'
import { documentsDirectory } from 'src/platform/directories'
import { files } from 'src/platform/files'
import { restart } from 'src/platform/restart'
import { REHYDRATE } from 'src/store/rehydrate'
import { generateKeysFromMnemonic } from 'src/web3/keyDerivation'
import { assignAccountFromPrivateKey } from 'src/web3/saga'
import { getStoredMnemonic, walletsOpenedBy } from 'src/web3/storedPhrases'
import { control } from 'testing/control'
import { keychain as device } from 'testing/memoryKeychain'
import { type App, startApp } from 'testing/startApp'
import { until } from 'testing/until'
import { PIN } from 'testing/wallet'

jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))
// A real restart would reload the test's page.
jest.mock('src/platform/restart', () => ({ restart: jest.fn(async () => {}) }))

let app: App
const state = () => app.state()
const ask = (path: string, body?: object) => control(app.services, path, body)

async function newWallet() {
  app.dispatch(setPincodeSuccess(PincodeType.CustomPin))
  await rememberPin(PIN)
  app.dispatch(initializeAccount())
  app.dispatch(initializeAccount()) // the user has gone back and on again
  return until(() => state().web3.account)
}

beforeAll(async () => {
  app = await startApp()
})

test('a new wallet proves itself to the API, which learns what it needs and no more', async () => {
  await until(() => state().networkInfo.userLocationData.countryCodeAlpha2)
  const address = await newWallet()
  const registration = await until(async () => (await ask('/registrations'))[address])
  expect(registration).toEqual({
    appVersion: expect.any(String),
    country: 'US',
    address,
  })
  expect(device.items.get('SIGNED_MESSAGE')).toMatch(/^0x[0-9a-f]{130}$/)
  expect([...device.items.keys()].filter((name) => name.startsWith('account--'))).toHaveLength(1)
})

test('a wallet whose proof cannot be stored is no failure: nobody is told to delete the app', async () => {
  device.fault = (name) => (name === 'SIGNED_MESSAGE' ? 'refused' : undefined)
  const log = jest.spyOn(console, 'error').mockImplementation(() => {})
  const actions: string[] = []
  await runSaga(
    { dispatch: ({ type }: UnknownAction) => actions.push(type), getState: state },
    initializeAccountSaga
  ).toPromise()
  expect(actions).toContain(initializeAccountSuccess().type)
  device.fault = () => undefined
  log.mockRestore()
})

test('a refused registration does not tell the proof', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {})
  await ask('/next', { path: '/api/setRegistrationProperties', status: 500, body: 'busy' })
  await app.run(handleUpdateAccountRegistration)
  expect(String(log.mock.calls)).toContain('500, text: busy')
  expect(String(log.mock.calls)).not.toContain(device.items.get('SIGNED_MESSAGE')!)
  log.mockRestore()
})

test.each([
  ['the newest of its phone numbers', {}, '+5491157295262', '+54'],
  ['no phone number when the API fails', { status: 500 }, null, null],
  ['no phone number when the answer is none', { body: { data: {} } }, null, null],
])('a restored wallet brings along %s', async (_, answer, e164PhoneNumber, defaultCountryCode) => {
  const address = state().web3.account
  for (const phoneNumber of ['+14155552671', '+5491157295262']) {
    await ask('/phoneNumbers', { address, phoneNumber })
  }
  app.dispatch(phoneNumberRevoked(''))
  if (Object.keys(answer).length > 0) await ask('/next', { path: '/api/lookupAddress', ...answer })
  await app.run(handlePreviouslyVerifiedPhoneNumber)
  expect(state().account).toMatchObject({ e164PhoneNumber, defaultCountryCode })
})

test('removal: all items go or none, wherever it fails or the app is killed', async () => {
  const address = state().web3.account!
  const phrase = await getStoredMnemonic(address)
  await storeSECP256k1PrivateKey(`0x${'12'.repeat(32)}`, address)
  const log = jest.spyOn(console, 'error').mockImplementation(() => {})

  device.fault = (name) => (name === 'PENDING_ITEMS' ? 'refused' : undefined)
  app.dispatch(clearStoredAccount(address))
  await until(() => state().alert?.underlyingError === 'accountClearFailed')
  expect(restart).not.toHaveBeenCalled()
  expect(await checkPin(PIN, address)).toBe(true)
  expect(await getStoredMnemonic(address, await getPasswordForPin(PIN))).toBe(phrase)

  const folder = `${documentsDirectory}/state`
  await files.write(`${folder}/root.aside-1`, address) // a state that couldn't be read
  // The state no longer knows the address.
  device.fault = () => undefined
  device.history = []
  const names = [...device.items.keys()].filter((name) => name !== 'PENDING_ITEMS')
  app.dispatch(clearStoredAccount(''))
  await until(() => jest.mocked(restart).mock.calls.length > 0)
  expect(Object.fromEntries(device.items)).toEqual({ PENDING_ITEMS: '{}' })
  expect((await files.list(folder)).filter(({ name }) => name.includes('aside'))).toEqual([])

  for (const items of device.history.splice(0)) {
    device.items = items
    let nextStart!: typeof import('src/storage/keychain')
    jest.isolateModules(() => {
      nextStart = require('src/storage/keychain')
      Object.assign(require('src/platform/keychain').keychain, { items })
    })
    const found = await Promise.all(names.map((name) => nextStart.retrieveStoredItem(name)))
    expect([0, names.length]).toContain(found.filter(Boolean).length)
  }
  log.mockRestore()
})

test('removal leaves the other wallet of the keychain, and its PIN opens it', async () => {
  const remove = async (address: string) => {
    jest.mocked(restart).mockClear()
    app.dispatch(clearStoredAccount(address))
    await until(() => jest.mocked(restart).mock.calls.length > 0)
  }
  const earlier = (await newWallet())!
  const phrase = await getStoredMnemonic(earlier)
  app.dispatch({ type: REHYDRATE, payload: { web3: { account: null } } }) // the state was lost
  const later = (await newWallet())!
  expect(later).not.toBe(earlier)

  await remove(later)
  expect(await checkPin(PIN, earlier)).toBe(true)
  expect(await walletsOpenedBy(await getPasswordForPin(PIN))).toEqual([
    expect.objectContaining({ address: earlier, phrase }),
  ])
  await remove(earlier)
  expect(Object.fromEntries(device.items)).toEqual({ PENDING_ITEMS: '{}' })
})

test('a removed wallet leaves no phrase behind, also none under a PIN that was forgotten', async () => {
  const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
  const { privateKey } = await generateKeysFromMnemonic(phrase)
  const loseState = () => app.dispatch({ type: REHYDRATE, payload: { web3: { account: null } } })
  const restore = async (pin: string) => {
    loseState()
    app.dispatch(setPincodeSuccess(PincodeType.CustomPin))
    await rememberPin(pin)
    return (await app.run(assignAccountFromPrivateKey, privateKey!, phrase)) as string
  }
  await restore('258036')
  loseState()
  const other = (await newWallet())!
  const address = await restore('730461')
  jest.mocked(restart).mockClear()
  app.dispatch(clearStoredAccount(address))
  await until(() => jest.mocked(restart).mock.calls.length > 0)
  for (const pin of ['258036', '730461']) {
    expect(await walletsOpenedBy(await getPasswordForPin(pin))).toEqual([])
  }
  expect(await checkPin(PIN, other)).toBe(true)
  app.dispatch(clearStoredAccount(other))
})

test('a silent analytics client does not keep a removed wallet from its restart', async () => {
  jest.mocked(restart).mockClear()
  const reset = jest.spyOn(AppAnalytics, 'reset').mockReturnValue(new Promise(() => {}))
  jest.useFakeTimers()
  runSaga({ getState: state }, clearStoredAccountSaga, clearStoredAccount(''))
  await jest.advanceTimersByTimeAsync(60_000)
  jest.useRealTimers()
  expect(reset).toHaveBeenCalled()
  await until(() => jest.mocked(restart).mock.calls.length > 0)
})
