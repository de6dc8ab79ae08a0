import { localSettings } from 'scripts/localSettings'
import { type Services, startServices } from 'services/start'
import { keychain as device } from 'testing/memoryKeychain'
import type { Address } from 'viem'
import { english, generateMnemonic, mnemonicToAccount } from 'viem/accounts'

// No screen is ever drawn here, so nothing comes after the first one.
jest.mock('src/platform/afterFirstScreen', () => ({
  afterFirstScreen: () => new Promise(() => {}),
}))
jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))

// The app's own store and workflows against real chains and the local services.
let services: Services
let app: ReturnType<typeof loadApp>

function loadApp() {
  return {
    ...(require('src/root/store') as typeof import('src/root/store')),
    ...(require('src/root/rootSaga') as typeof import('src/root/rootSaga')),
    ...(require('src/account/actions') as typeof import('src/account/actions')),
    ...(require('src/account/types') as typeof import('src/account/types')),
    ...(require('src/web3/mnemonic') as typeof import('src/web3/mnemonic')),
    ...(require('src/import/actions') as typeof import('src/import/actions')),
    ...(require('src/pincode/authentication') as typeof import('src/pincode/authentication')),
  }
}

/** For phrases of 24 words. */
const CELO_PATH = "m/44'/52752'/0'/0/0"

const state = () => app.store.getState()

/** Resolves when the import has ended, whichever way. */
const restore = (phrase: string, useEmptyWallet = false) =>
  new Promise<void>((resolve) => {
    const unsubscribe = app.store.subscribe(() => {
      if (state().imports.isImportingWallet) return
      unsubscribe()
      resolve()
    })
    app.store.dispatch(app.importBackupPhrase(phrase, useEmptyWallet))
  })

const addressOf = (phrase: string) => mnemonicToAccount(phrase).address.toLowerCase() as Address

async function fundedPhrase() {
  const phrase = generateMnemonic(english)
  await services.chains['ethereum-sepolia'].fund(addressOf(phrase))
  return phrase
}

beforeAll(async () => {
  services = await startServices({ port: 0, blockTime: 20 })
  globalThis.zentavoSettings = { ...localSettings(services.urls.base), LOGGER_LEVEL: 'error' }
  app = loadApp()
  await app.waitUntilSagasFinishLoading()
})
afterAll(() => services.stop())

beforeEach(async () => {
  device.items.clear()
  app.store.dispatch({
    type: 'persist/REHYDRATE',
    payload: {
      web3: { account: null },
      account: { backupCompleted: false, recoveringFromStoreWipe: false },
    },
  })
  app.store.dispatch(app.setPincodeSuccess(app.PincodeType.CustomPin))
  app.store.dispatch(app.chooseRestoreAccount())
  await app.rememberPin('258036')
  jest.spyOn(console, 'error').mockImplementation(() => {})
})

test('a wallet that holds money is restored, whatever its phrase was typed like', async () => {
  const phrase = await fundedPhrase()
  await restore(`  ${phrase.replace(' ', '\n').toUpperCase()} `)
  expect(state().web3.account).toBe(addressOf(phrase))
  expect(state().account.backupCompleted).toBe(true)
  expect(await app.getStoredMnemonic(state().web3.account)).toBe(phrase)
})

test('an empty wallet is taken only when the user wants it', async () => {
  const phrase = generateMnemonic(english, 256)
  await restore(phrase)
  expect(state().web3.account).toBeNull()
  expect([...device.items.keys()].filter((name) => name !== 'PEPPER')).toEqual([])

  await restore(phrase, true)
  expect(state().web3.account).toBe(
    mnemonicToAccount(phrase, { path: CELO_PATH as never }).address.toLowerCase()
  )
})

test('a wallet of which only the state was lost comes back without a question or a connection', async () => {
  const phrase = generateMnemonic(english)
  app.store.dispatch(app.startStoreWipeRecovery(addressOf(phrase)))
  await fetch(`${services.urls.test}/next`, {
    method: 'POST',
    body: JSON.stringify({
      path: '/data/graphql',
      about: mnemonicToAccount(phrase).address,
      status: 503,
    }),
  })
  await restore(phrase)
  expect(state().web3.account).toBe(addressOf(phrase))
  expect(state().account.backupCompleted).toBe(false) // nobody has shown a copy of the phrase
})

test('a mistyped word is corrected when that leads to a wallet that holds money', async () => {
  const words = (await fundedPhrase()).split(' ')
  const phrase = words.join(' ')
  await restore([...words.slice(0, 11), `${words[11]!.slice(0, -1)}q`].join(' '))
  expect(state().web3.account).toBe(addressOf(phrase))
  expect(await app.getStoredMnemonic(state().web3.account)).toBe(phrase)
})

test('wrong words are named, and nothing is stored', async () => {
  const words = generateMnemonic(english).split(' ')
  await restore([...words.slice(0, 10), 'qwerty', 'zentavo'].join(' '))
  expect(state().alert).toMatchObject({
    message: expect.stringContaining('qwerty, zentavo'),
    dismissAfter: null,
  })
  expect(state().web3.account).toBeNull()
})

test('a balance that cannot be had is a failure, not an empty wallet', async () => {
  const phrase = await fundedPhrase()
  await fetch(`${services.urls.test}/next`, {
    method: 'POST',
    body: JSON.stringify({
      path: '/data/graphql',
      about: mnemonicToAccount(phrase).address,
      status: 503,
    }),
  })
  await restore(phrase)
  expect(state().alert?.underlyingError).toBe('importBackupFailed')
  expect(state().web3.account).toBeNull()
})
