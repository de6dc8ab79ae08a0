import { runSaga } from 'redux-saga'
import { clearStoredAccount, setPincodeSuccess } from 'src/account/actions'
import { PincodeType } from 'src/account/types'
import { storeSECP256k1PrivateKey } from 'src/keylessBackup/keychain'
import { getPassword, getPincode } from 'src/pincode/authentication'
import { storePinWithBiometry } from 'src/pincode/biometry'
import { checkPin } from 'src/pincode/checkPin'
import { clearPasswordCaches, getCachedPin } from 'src/pincode/PasswordCache'
import { getPasswordForPin } from 'src/pincode/password'
import { rememberPin } from 'src/pincode/requestPincodeInput'
import { updatePin } from 'src/pincode/updatePin'
import { aesDecrypt } from 'src/storage/aes'
import { REHYDRATE } from 'src/store/rehydrate'
import { setAccount } from 'src/web3/actions'
import { getKeychainAccounts } from 'src/web3/contracts'
import { encryptPrivateKey } from 'src/web3/KeychainAccounts'
import { encryptMnemonic } from 'src/web3/mnemonic'
import { getConnectedUnlockedAccount } from 'src/web3/saga'
import { setPincodeWithBiometry } from 'src/web3/secretChanges'
import { keychain as device, type Fault } from 'testing/memoryKeychain'
import { store } from 'testing/store'

jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))

const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
const privateKey = '0x33fa40f84e854b941c2b0436dd4a256e1df1cb41b9c1c0ccc8446408c19b8bf9'
const address = '0x58a57ed9d8d624cbd12e2c467d34787555bb1b25'
/** Of another wallet with the same PIN. */
const earlierPhrase = `${'abandon '.repeat(11)}about`
const earlierItem = 'mnemonic--2020-01-01T00:00:00.000Z'
const backupKey = `0x${'ab'.repeat(32)}`
const hashItem = `PASSWORD_HASH-${address.slice(2)}`
let otherAddress: string
const PINS = ['112233', '445566'] as const

beforeAll(async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => {})
  }
  const password = await getPasswordForPin(PINS[0])
  const accounts = await getKeychainAccounts()
  await accounts.addAccount(privateKey, password, {
    mnemonic: encryptMnemonic(phrase, password),
    [earlierItem]: encryptMnemonic(earlierPhrase, password),
    secp256k1PrivateKey: encryptPrivateKey(backupKey, password),
  })
  otherAddress = (await accounts.addAccount(`0x${'cd'.repeat(32)}`, password)).address
  await checkPin(PINS[0], otherAddress)
  store.dispatch(setAccount(address))
  store.dispatch(setPincodeSuccess(PincodeType.PhoneAuth))
  await checkPin(PINS[0], address) // stores the hash
  await storePinWithBiometry(PINS[0])
})

beforeEach(() => {
  device.history = []
  device.fault = () => undefined
  device.leavesPrompts = false
})

/** What an app that starts on these items can open with a PIN. */
async function openedBy(pin: string, items: Map<string, string>) {
  const { items: itemsOfDevice, history } = device
  Object.assign(device, { items: new Map(items), history: [] })
  let storage!: typeof import('src/storage/keychain')
  jest.isolateModules(() => {
    storage = require('src/storage/keychain')
  })
  const password = (await storage.retrieveStoredItem('PEPPER')) + pin
  const open = async (name: string) => {
    try {
      return aesDecrypt((await storage.retrieveStoredItem(name))!, password)
    } catch {
      return null
    }
  }
  const keyItem = (await storage.listStoredItems()).find((name) =>
    name.endsWith(`--${address.slice(2)}`)
  )!
  const opened = {
    key: await open(keyItem),
    phrase: await open('mnemonic'),
    earlierPhrase: await open(earlierItem),
    backup: await open('secp256k1PrivateKey'),
    hash: await storage.retrieveStoredItem(hashItem),
    behindBiometry: await storage.retrieveStoredItem('PIN'),
  }
  Object.assign(device, { items: itemsOfDevice, history })
  return opened
}

const hashOf = async (pin: string) =>
  require('node:crypto')
    .createHash('sha256')
    .update(Buffer.from(await getPasswordForPin(pin), 'hex'))
    .digest('hex')

async function expectToOpenWith(pin: string, items: Map<string, string>) {
  const { behindBiometry, ...opened } = await openedBy(pin, items)
  expect(opened).toEqual({
    key: privateKey,
    phrase,
    earlierPhrase,
    backup: backupKey,
    hash: await hashOf(pin),
  })
  expect([pin, null]).toContain(behindBiometry)
}

const currentPin = async () => {
  clearPasswordCaches()
  return (await checkPin(PINS[0], address)) ? PINS[0] : PINS[1]
}

async function change() {
  const from = await currentPin()
  const to = from === PINS[0] ? PINS[1] : PINS[0]
  device.history = []
  return { from, to, hasChanged: await updatePin(address, from, to) }
}

test('everything moves to the new PIN, and an app that is killed meanwhile opens with one of the two', async () => {
  const before = new Map(device.items)
  const { from, to, hasChanged } = await change()
  expect(hasChanged).toBe(true)
  expect(device.items.get('PIN')).toBe(to)
  expect(getCachedPin('default')).toBe(to)
  clearPasswordCaches()
  expect(await checkPin(to, otherAddress)).toBe(true)
  expect(await getPincode()).toBe(to) // biometry gives it, so nobody has to type it
  expect(getCachedPin('default')).toBe(to)
  await expectToOpenWith(to, device.items)
  await expectToOpenWith(from, before)

  expect(device.history.length).toBeGreaterThan(10)
  for (const items of device.history) {
    const { key } = await openedBy(to, items)
    await expectToOpenWith(key ? to : from, items)
  }
})

test.each<[Fault, Fault | undefined]>([
  ['refused', undefined],
  ['lost', undefined],
  ['unreported', undefined],
  ['unreported', 'refused'], // the phone was locked
])(
  'wherever one step of the keychain is %s, and all later ones %s, the result tells which PIN opens everything',
  async (fault, later) => {
    for (let failing = 0; failing < 10; failing++) {
      let step = -1
      device.fault = () => {
        if (step < 0 || step++ < failing) return undefined
        return step === failing + 1 ? fault : later
      }
      const from = await currentPin()
      const to = from === PINS[0] ? PINS[1] : PINS[0]
      step = 0
      const hasChanged = await updatePin(address, from, to)
      step = -1
      const pin = hasChanged ? to : from
      expect(await currentPin()).toBe(pin)
      await expectToOpenWith(pin, device.items)
      const accounts = await getKeychainAccounts()
      expect(await accounts.unlock(address, await getPasswordForPin(pin), 600)).toBe(true)
    }
  }
)

test('leaving the prompt for biometry does not undo the change', async () => {
  device.leavesPrompts = true
  const { to, hasChanged } = await change()
  expect(hasChanged).toBe(true)
  device.leavesPrompts = false
  await expectToOpenWith(to, device.items)
})

test.each([
  ['lost', undefined, {}],
  ['of an earlier version', 'ab', { shouldRefreshStoredPasswordHash: true }],
  ['of an earlier version that the lost state knew', 'ab', {}],
])('when its hash is %s, a PIN is proved by the key that it opens', async (_, stored, identity) => {
  const pin = await currentPin()
  device.items.delete(hashItem)
  if (stored) device.items.set(hashItem, stored)
  store.dispatch({ type: REHYDRATE, payload: { ...store.getState(), identity } })
  clearPasswordCaches()
  expect(await checkPin('998877', address)).toBe(false)
  expect(await checkPin(pin, address)).toBe(true)
  expect(device.items.get(hashItem)).toBe(await hashOf(pin))
  expect(store.getState().identity.shouldRefreshStoredPasswordHash).toBe(false)
})

test('a wrong old PIN changes nothing', async () => {
  const before = new Map(device.items)
  expect(await updatePin(address, '998877', '123123')).toBeFalsy()
  expect(device.items).toEqual(before)
})

test('a key of the keyless backup that another password encrypts stays as it is', async () => {
  const foreign = encryptPrivateKey(backupKey, 'another password')
  device.items.set('secp256k1PrivateKey', foreign)
  const { to, hasChanged } = await change()
  expect(hasChanged).toBe(true)
  expect(device.items.get('secp256k1PrivateKey')).toBe(foreign)
  expect((await openedBy(to, device.items)).phrase).toBe(phrase)
})

test('a hash alone proves no PIN', async () => {
  const pin = await currentPin()
  const hash = device.items.get(hashItem)!
  device.items.set(hashItem, await hashOf('998877'))
  clearPasswordCaches()
  expect(await checkPin('998877', address)).toBe(false)
  expect(await checkPin(pin, address)).toBe(true)
  expect(device.items.get(hashItem)).toBe(hash)
})

test.each([
  ['the phrase cannot be read', 'mnemonic', 'half removed', { earlierPhrase }],
  ["another wallet's phrase cannot be read", earlierItem, 'half removed', { phrase }],
  ['an earlier version has overwritten the phrase', 'mnemonic', null, { earlierPhrase }],
  ['the name of the wallet in use cannot be read', 'WALLET_IN_USE', 'half removed', { phrase }],
  ["the backup's key cannot be read", 'secp256k1PrivateKey', 'half removed', { phrase }],
])('the PIN changes, and all else with it, when %s', async (_, name, left, others) => {
  const before = new Map(device.items)
  left ? device.items.set(name, left) : device.items.delete(name)
  const { to, hasChanged } = await change()
  expect(hasChanged).toBe(true)
  expect(await openedBy(to, device.items)).toMatchObject({ key: privateKey, ...others })
  device.items = before
})

test('what is stored while the PIN changes is under the new one', async () => {
  const from = await currentPin()
  const to = from === PINS[0] ? PINS[1] : PINS[0]
  const password = await getPassword(address)
  const isChanged = updatePin(address, from, to)
  await Promise.all([
    isChanged,
    storeSECP256k1PrivateKey(backupKey, address, password),
    setPincodeWithBiometry(),
  ])
  await expectToOpenWith(to, device.items)
  expect(device.items.get('PIN')).toBe(to)
})

test('of two changes at once one counts, for all that the PIN opens', async () => {
  const from = await currentPin()
  const to = from === PINS[0] ? PINS[1] : PINS[0]
  const changes = [to, '778899'].map((pin) => updatePin(address, from, pin))
  expect(await Promise.all(changes)).toEqual([true, undefined])
  await expectToOpenWith(to, device.items)
})

test('a payment that begins while the PIN changes is made, whichever comes first', async () => {
  const accounts = await getKeychainAccounts()
  for (let turns = 0; turns < 400; turns += 20) {
    const from = await currentPin()
    const to = from === PINS[0] ? PINS[1] : PINS[0]
    await accounts.unlock(address, await getPasswordForPin(from), 1e-9) // is over at once
    await rememberPin(from)
    const isChanged = updatePin(address, from, to)
    for (let turn = 0; turn < turns; turn++) await null
    const payment = runSaga(store, getConnectedUnlockedAccount).toPromise()
    expect([turns, await payment, await isChanged]).toEqual([turns, address, true])
  }
})

test('a backup that ends after its wallet was removed leaves no key', async () => {
  const password = await getPassword(address)
  device.items.delete('secp256k1PrivateKey')
  store.dispatch(clearStoredAccount(address))
  await expect(storeSECP256k1PrivateKey(backupKey, address, password)).rejects.toThrow()
  expect([...device.items.keys()]).not.toContain('secp256k1PrivateKey')
})
