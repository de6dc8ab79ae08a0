import type { UnknownAction } from '@reduxjs/toolkit'
import { runSaga, type Saga } from 'redux-saga'
import { localSettings } from 'scripts/localSettings'
import { type Services, startServices } from 'services/start'
import { restart } from 'src/platform/restart'
import { keychain as device } from 'testing/memoryKeychain'

jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))
// The page would go with it.
jest.mock('src/platform/restart', () => ({ restart: jest.fn(async () => {}) }))

// The app's own store and workflows against the local services.
let services: Services
let app: ReturnType<typeof loadApp>
const PIN = '258036'

function loadApp() {
  return {
    ...(require('src/root/store') as typeof import('src/root/store')),
    ...(require('src/root/rootSaga') as typeof import('src/root/rootSaga')),
    ...(require('src/account/actions') as typeof import('src/account/actions')),
    ...(require('src/account/saga') as typeof import('src/account/saga')),
    ...(require('src/account/types') as typeof import('src/account/types')),
    ...(require('src/app/actions') as typeof import('src/app/actions')),
    ...(require('src/web3/mnemonic') as typeof import('src/web3/mnemonic')),
    ...(require('src/pincode/authentication') as typeof import('src/pincode/authentication')),
    ...(require('src/pincode/checkPin') as typeof import('src/pincode/checkPin')),
  }
}

const state = () => app.store.getState()
const dispatch = (action: UnknownAction) => app.store.dispatch(action)
const run = (saga: Saga) => runSaga(app.store, saga).toPromise()

async function until<T>(read: () => T | Promise<T>, limit = 60_000): Promise<NonNullable<T>> {
  const end = Date.now() + limit
  while (true) {
    const value = await read()
    if (value) return value
    if (Date.now() > end) throw new Error(`Still waiting for ${read}`)
    await new Promise((resolve) => setTimeout(resolve, 20))
  }
}

async function ask(path: string, body?: object) {
  const response = await fetch(`${services.urls.test}${path}`, {
    method: body ? 'POST' : 'GET',
    body: JSON.stringify(body),
  })
  return body ? response : response.json()
}

async function newWallet() {
  dispatch(app.setPincodeSuccess(app.PincodeType.CustomPin))
  await app.rememberPin(PIN)
  dispatch(app.initializeAccount())
  dispatch(app.initializeAccount()) // the user has gone back and on again
  return until(() => state().web3.account)
}

beforeAll(async () => {
  services = await startServices({ port: 0, blockTime: 20 })
  globalThis.zentavoSettings = { ...localSettings(services.urls.base), LOGGER_LEVEL: 'error' }
  app = loadApp()
  await app.waitUntilSagasFinishLoading()
})
afterAll(() => services.stop())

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
    { dispatch: ({ type }: UnknownAction) => actions.push(type), getState: app.store.getState },
    app.initializeAccountSaga
  ).toPromise()
  expect(actions).toContain(app.initializeAccountSuccess().type)
  device.fault = () => undefined
  log.mockRestore()
})

test('a refused registration does not tell the proof', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation(() => {})
  await ask('/next', { path: '/api/setRegistrationProperties', status: 500, body: 'busy' })
  await run(app.handleUpdateAccountRegistration)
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
  dispatch(app.phoneNumberRevoked(''))
  if (Object.keys(answer).length > 0) await ask('/next', { path: '/api/lookupAddress', ...answer })
  await run(app.handlePreviouslyVerifiedPhoneNumber)
  expect(state().account).toMatchObject({ e164PhoneNumber, defaultCountryCode })
})

test('removal: while a key is left, the PIN still opens it; the next try ends it all', async () => {
  const address = state().web3.account!
  const phrase = await app.getStoredMnemonic(address)
  const log = jest.spyOn(console, 'error').mockImplementation(() => {})

  device.fault = (name) => (name.startsWith('account--') ? 'refused' : undefined)
  dispatch(app.clearStoredAccount(address))
  await until(() => state().alert?.underlyingError === 'accountClearFailed')
  expect(restart).not.toHaveBeenCalled()
  expect(await app.checkPin(PIN, address)).toBe(true)
  expect(await app.getStoredMnemonic(address, await app.getPasswordForPin(PIN))).toBe(phrase)

  // The state no longer knows the address, and something of no worth can't be removed.
  device.fault = (name) => (name === 'PEPPER' ? 'refused' : undefined)
  dispatch(app.clearStoredAccount(''))
  await until(() => jest.mocked(restart).mock.calls.length > 0)
  expect(Object.fromEntries(device.items)).toEqual({
    PEPPER: expect.any(String),
    PENDING_ITEMS: '{}',
  })
  device.fault = () => undefined
  log.mockRestore()
})
