/*
 * Runs the sagas that create, import and unlock wallets against the app's store and a keychain in
 * memory, and checks what both hold afterwards. Tests steer the keychain: `device.fault` makes a
 * chosen step fail, `device.history` gives the contents as they stood along the way, and replaced
 * `read`, `write` or `list` functions let something else happen in the middle of a saga. Store,
 * caches and `device` are shared by the tests, so `beforeEach` first clears the account and then
 * sets the PIN type and the cached PIN.
 */
import { runSaga, type Saga, stdChannel } from 'redux-saga'
import { setPincodeSuccess } from 'src/account/actions'
import { PincodeType } from 'src/account/types'
import { getPincodeWithBiometry } from 'src/pincode/biometry'
import { checkPin } from 'src/pincode/checkPin'
import { clearPasswordCaches, getCachedPin, setCachedPin } from 'src/pincode/PasswordCache'
import { getPasswordForPin } from 'src/pincode/password'
import { rememberPin } from 'src/pincode/requestPincodeInput'
import { removeStoredItem } from 'src/storage/keychain'
import { resetStateOnInvalidStoredAccount } from 'src/web3/accountChecker'
import { setAccount } from 'src/web3/actions'
import { getKeychainAccounts } from 'src/web3/contracts'
import { generateKeysFromMnemonic } from 'src/web3/keyDerivation'
import { encryptMnemonic } from 'src/web3/mnemonic'
import {
  assignAccountFromPrivateKey,
  getConnectedUnlockedAccount,
  getOrCreateAccount,
  getWalletAddress,
} from 'src/web3/saga'
import { retrieveSignedMessage } from 'src/web3/signedMessage'
import { getStoredMnemonic, walletsOpenedBy } from 'src/web3/storedPhrases'
import { drawNavigator, typePin } from 'testing/drawScreen'
import { keychain as device, type Fault } from 'testing/memoryKeychain'
import { store } from 'testing/store'
import { mnemonicToAccount } from 'viem/accounts'

// Jest lifts this call above the imports, so the factory has to load the module itself. The sagas
// and the `device` imported here thereby work on the same keychain.
jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))

const PIN = '112233'

/**
 * No channel is passed, so a saga's `put` reaches the store but a `take` in it would never wake.
 * That suffices for sagas which find their account in the state; the test of `getWalletAddress`
 * brings its own channel.
 */
const run = <S extends Saga>(saga: S, ...args: Parameters<S>) =>
  runSaga({ dispatch: store.dispatch, getState: store.getState }, saga, ...args).toPromise()

const nameOfKey = () => [...device.items.keys()].filter((name) => name.startsWith('account--'))

beforeEach(() => {
  store.dispatch({ type: 'ACCOUNT/CLEAR_STORED_ACCOUNT' })
  store.dispatch(setPincodeSuccess(PincodeType.CustomPin))
  clearPasswordCaches()
  // Has to follow `clearPasswordCaches`, which would forget this PIN again.
  setCachedPin('default', PIN)
  device.fault = () => undefined
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => {})
  }
})

test('a new wallet can be opened and backed up before the app calls it its own', async () => {
  // Collects the item names at every store change from the moment an account is set. The first
  // entry thus shows what the keychain held when the app took the address over, which must already
  // include phrase, hash and key.
  const itemsWhenSet: string[][] = []
  const unsubscribe = store.subscribe(() => {
    if (store.getState().web3.account) itemsWhenSet.push([...device.items.keys()])
  })
  const address = await run(getOrCreateAccount)
  unsubscribe()

  expect(store.getState().web3.account).toBe(address)
  expect(Math.abs(store.getState().account.accountCreationTime - Date.now())).toBeLessThan(60_000)
  expect(itemsWhenSet[0]).toEqual(
    expect.arrayContaining([
      'mnemonic',
      `PASSWORD_HASH-${address.slice(2)}`,
      expect.stringContaining(`--${address.slice(2)}`),
    ])
  )
  const phrase = (await getStoredMnemonic(address))!
  expect(mnemonicToAccount(phrase).address.toLowerCase()).toBe(address)
  expect(await checkPin(PIN, address)).toBe(true)
  // With an account in the state, `getOrCreateAccount` returns it and makes no second wallet.
  expect(await run(getOrCreateAccount)).toBe(address)
})

test.each<Fault>(['refused', 'lost', 'unreported'])(
  'a wallet that cannot be stored (%s) leaves the earlier phrase, and nothing of its own',
  async (fault) => {
    // Makes the pepper beforehand. Otherwise a failed run could leave a new `PEPPER` behind, and
    // the comparison with `before` would not hold.
    await getPasswordForPin(PIN)
    device.items.set('mnemonic', encryptMnemonic('an earlier phrase', 'its password'))
    // Each round lets one keychain step fail, a step later than the round before. With `failing`
    // at 2, steps 0 and 1 pass, the third gets the fault and all later ones pass again. Depending
    // on the step and the fault the wallet may still come about, so both ends are allowed: an
    // address whose phrase can be read, or a keychain as it was.
    for (let failing = 0; failing < 8; failing++) {
      await removeStoredItem('nothing') // ends what the failure before may have left undone
      // A copy, because the keychain changes its map in place.
      const before = new Map(device.items)
      let step = 0
      device.fault = () => (step++ === failing ? fault : undefined)
      const address = await run(getOrCreateAccount).catch((error) => {
        expect(error.message).toBe('accountSetupFailed')
        return null
      })
      device.fault = () => undefined
      if (address) {
        expect(mnemonicToAccount((await getStoredMnemonic(address))!).address.toLowerCase()).toBe(
          address
        )
      } else {
        expect(store.getState().web3.account).toBeNull()
        for (const items of [device.items, before]) items.delete('PENDING_ITEMS') // the empty journal
        expect(device.items).toEqual(before)
      }
      // After a round that succeeded, the account would still be in the state, and the next round
      // would get it back without touching the keychain.
      store.dispatch({ type: 'ACCOUNT/CLEAR_STORED_ACCOUNT' })
      store.dispatch(setPincodeSuccess(PincodeType.CustomPin))
    }
  }
)

test.each<[string, Saga, ...unknown[]]>([
  ['a new wallet', getOrCreateAccount],
  ['another wallet', assignAccountFromPrivateKey, `0x${'3a'.repeat(32)}`, 'its own phrase'],
  ['a wallet without a phrase', assignAccountFromPrivateKey, `0x${'3b'.repeat(32)}`],
])('%s never takes the place of the phrase that the keychain holds', async (_, saga, ...args) => {
  const earlier = await run(getOrCreateAccount)
  const phrase = await getStoredMnemonic(earlier)
  const encrypted = device.items.get('mnemonic')!
  store.dispatch({ type: 'ACCOUNT/CLEAR_STORED_ACCOUNT' }) // as when the app is installed anew
  store.dispatch(setPincodeSuccess(PincodeType.CustomPin))
  // From here on the current PIN no longer opens the earlier phrase, so the saga cannot simply
  // read it and encrypt it anew.
  await rememberPin('445566')

  device.history = []
  expect(await run(saga, ...args)).not.toBe(earlier)
  // Keeps the loop below from passing merely because nothing was recorded.
  expect(device.history.length).toBeGreaterThan(2)
  for (const items of device.history) {
    // Looks through the values of all items, since the encrypted phrase may move to another name
    // but must not be absent at any moment.
    expect([...items.values()].join()).toContain(encrypted) // also if the app is killed here
  }
  const [wallet] = await walletsOpenedBy(await getPasswordForPin(PIN))
  expect(wallet).toMatchObject({ address: earlier, phrase })
})

test('a restore that is cut short shows no other phrase, and the next start offers the restored wallet', async () => {
  const mistaken = await run(getOrCreateAccount)
  const phrase = (await getStoredMnemonic(mistaken))!
  // The state as saved before the restore: it still names the mistaken wallet, whatever the
  // keychain has gone on to hold.
  const stateOnDisk = { web3: { account: mistaken } }
  const own = 'letter advice cage absurd amount doctor acoustic avoid letter advice cage above'
  device.history = []
  const { privateKey } = await generateKeysFromMnemonic(own)
  const restored = await run(assignAccountFromPrivateKey, privateKey!, own)

  const password = await getPasswordForPin(PIN)
  const found = new Set()
  // `splice(0)` takes the recorded contents out first, so that what the loop itself writes does
  // not add to the list it walks through.
  for (const items of device.history.splice(0)) {
    device.items = items
    let nextStart!: typeof import('src/storage/keychain')
    // Loads the keychain module afresh, without anything the running one remembers, as after a
    // real start. Its platform keychain is a new copy too and therefore gets the same map.
    jest.isolateModules(() => {
      nextStart = require('src/storage/keychain')
      Object.assign(require('src/platform/keychain').keychain, { items })
    })
    await nextStart.listStoredItems() // finishes what the journal holds
    expect(await getStoredMnemonic(mistaken, password)).toBe(phrase)
    const state = await resetStateOnInvalidStoredAccount(stateOnDisk)
    const [first] = await walletsOpenedBy(password)
    found.add(`${state?.web3.account} ${first!.address}`)
  }
  // A set keeps the order of insertion, so this proves a single switch: first the old state with
  // the old wallet, then no state with the restored one. Any mixture of the two would appear as a
  // further entry.
  expect([...found]).toEqual([`${mistaken} ${mistaken}`, `undefined ${restored}`])
})

test('the PIN that is chosen while a wallet is made is the one that opens it', async () => {
  const { write } = device
  // Puts the real `write` back before anything else, so only the first write triggers the change
  // of PIN. By then `assign` has its password from the old PIN; `isOfLastPin` then turns false and
  // a second round stores the wallet under the new one.
  device.write = (...item) => {
    device.write = write
    void rememberPin('445566') // the user has gone back
    return write(...item)
  }
  const address = await run(getOrCreateAccount)
  clearPasswordCaches()
  expect(await checkPin(PIN, address)).toBe(false)
  expect(await checkPin('445566', address)).toBe(true)
  expect(await getStoredMnemonic(address, await getPasswordForPin('445566'))).toBeTruthy()
})

test.each(['write', 'list', 'at once'] as const)(
  'a wallet that is restored while a new one is being made (%s) is in use, and neither loses its phrase',
  async (moment) => {
    const own = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
    const { privateKey } = await generateKeysFromMnemonic(own)
    let restoring: Promise<string> | undefined
    const restore = () => {
      // `write` and `list` are called repeatedly, but the restore must start only once.
      restoring ??= run(assignAccountFromPrivateKey, privateKey!, own)
    }
    if (moment !== 'at once') {
      const access = device[moment] as (...args: unknown[]) => Promise<never>
      jest.spyOn(device, moment).mockImplementation((...args: unknown[]) => {
        restore()
        return access(...args)
      })
    }
    const making = run(getOrCreateAccount)
    if (moment === 'at once') restore()
    const made = await making
    const restored = await restoring!
    expect(mnemonicToAccount((await getStoredMnemonic(made))!).address.toLowerCase()).toBe(made)
    expect(await getStoredMnemonic(restored)).toBe(own)
    // Creation came first in the queue, so the restore runs after it and sets the account last.
    expect(store.getState().web3.account).toBe(restored)
  }
)

test.each(['list', 'PEPPER'])(
  'the PIN that is chosen last counts, also when the phone locks while the wallet takes it up (%s)',
  async (locked) => {
    await getPasswordForPin(PIN)
    const { write, read, list } = device
    // The first round of `assign` has one try, the rounds after it up to 60, a second apart. Two
    // refusals are therefore survived once the wallet has been stored: the calls see 2 and 1 and
    // throw, the third sees 0 and passes.
    let refusals = 2
    const refuseTwice = () => {
      if (refusals-- > 0) throw new Error('User interaction is not allowed.')
    }
    device.write = async (...item) => {
      device.write = write
      if (locked === 'list') {
        device.list = async () => refuseTwice() ?? list()
      } else {
        device.read = async (name) => (name === locked ? refuseTwice() : undefined) ?? read(name)
      }
      void rememberPin('445566') // the user has gone back
      return write(...item)
    }
    const address = await run(getOrCreateAccount)
    // `write` has already put itself back; these two have not.
    Object.assign(device, { read, list })
    clearPasswordCaches()
    expect(await checkPin('445566', address)).toBe(true)
  }
)

test('a wallet imported again opens with the PIN of now, under its old name', async () => {
  const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
  const { privateKey } = await generateKeysFromMnemonic(phrase)
  const address = await run(assignAccountFromPrivateKey, privateKey!, phrase)
  const names = nameOfKey()

  clearPasswordCaches()
  setCachedPin('default', '445566')
  await run(assignAccountFromPrivateKey, privateKey!, phrase)
  // The name of a key item contains a time, so equal names mean that the second import wrote over
  // the item and added none.
  expect(nameOfKey()).toEqual(names)
  expect(await checkPin('445566', address)).toBe(true)
  const accounts = await getKeychainAccounts()
  expect(accounts.isUnlocked(address)).toBe(true)
  expect(await accounts.unlock(address, await getPasswordForPin('445566'), 600)).toBe(true)
  expect(await getStoredMnemonic(address)).toBe(phrase)
})

test('a wallet that the keychain has taken into use is in use, also when the phone locks just then', async () => {
  const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
  const { privateKey } = await generateKeysFromMnemonic(phrase)
  const restored = await run(assignAccountFromPrivateKey, privateKey!, phrase)
  store.dispatch({ type: 'ACCOUNT/CLEAR_STORED_ACCOUNT' })
  store.dispatch(setPincodeSuccess(PincodeType.CustomPin))
  await run(getOrCreateAccount) // by mistake

  const accounts = await getKeychainAccounts()
  const error = new Error('User interaction is not allowed.')
  // Hits the unlocking at the end of `assign`, which comes after `setAccount`. `unlockAccount`
  // turns the error into a result that `assign` doesn't look at.
  jest.spyOn(accounts, 'unlock').mockRejectedValueOnce(error)
  await run(assignAccountFromPrivateKey, privateKey!, phrase).catch(() => {})
  expect(device.items.get('WALLET_IN_USE')).toBe(restored)
  expect(store.getState().web3.account).toBe(restored)
})

test('a new wallet does not speak with the proof of an earlier one', async () => {
  device.items.set('SIGNED_MESSAGE', '0xearlier')
  await run(getOrCreateAccount) // the app is killed before it signs
  // `storeWallet` clears the old signature in the same write that stores the new wallet, so no
  // moment exists in which both are there.
  expect(await retrieveSignedMessage()).toBeNull()
})

test('a wallet whose import failed is stored under the PIN that was chosen after that', async () => {
  const privateKey = `0x${'2f'.repeat(32)}`
  device.fault = () => 'refused'
  const log = jest.spyOn(console, 'error')
  await expect(run(assignAccountFromPrivateKey, privateKey)).rejects.toThrow()
  expect(String(log.mock.calls)).toContain('Error assigning account')
  // The key is `2f` repeated 32 times, so even a short remnant of it in the log would contain this
  // piece.
  expect(String(log.mock.calls)).not.toContain('2f2f')
  device.fault = () => undefined
  await rememberPin('445566')
  const address = await run(assignAccountFromPrivateKey, privateKey)
  clearPasswordCaches()
  expect(await checkPin('445566', address)).toBe(true)
})

test('a pepper that cannot be read is not replaced: no PIN would open the wallet any more', async () => {
  await getPasswordForPin(PIN)
  const pepper = device.items.get('PEPPER')
  // Forces the next call to read the pepper from the keychain again.
  clearPasswordCaches()
  const error = new Error('User interaction is not allowed.')
  jest.spyOn(device, 'read').mockRejectedValueOnce(error)
  await expect(getPasswordForPin(PIN)).rejects.toThrow(error)
  expect(device.items.get('PEPPER')).toBe(pepper)
})

test('a payment needs the PIN that opens the account; a wrong one is forgotten', async () => {
  const accounts = await getKeychainAccounts()
  const key = `0x${'1f'.repeat(32)}`
  const { address } = await accounts.addAccount(key, await getPasswordForPin('998877'))
  store.dispatch(setAccount(address))
  device.items.delete('SIGNED_MESSAGE')
  // The cached PIN is 112233 but the key is under 998877. No newer PIN was chosen, so
  // `unlockAccount` stops after one attempt, empties the caches and reports a failure.
  await expect(run(getConnectedUnlockedAccount)).rejects.toThrow('incorrectPin')
  expect(getCachedPin('default')).toBeNull()
  setCachedPin('default', '998877')
  // First without a signature, then with a value that is none; in both cases a new one must be
  // made.
  for (const left of [null, 'half removed']) {
    if (left) device.items.set('SIGNED_MESSAGE', left)
    expect(await run(getConnectedUnlockedAccount)).toBe(address)
    // 130 hex digits are the 65 bytes of an Ethereum signature: 32 for r, 32 for s and one for v.
    expect(await retrieveSignedMessage()).toMatch(/^0x[0-9a-f]{130}$/)
  }
})

test('a change of the PIN that an earlier version has left half-way is finished by typing the new one', async () => {
  const address = await run(getOrCreateAccount)
  const phrase = (await getStoredMnemonic(address))!
  const earlierPin = '445566'
  // Sets up the half-way state: the key is already under 112233, while the phrase and the PIN
  // behind biometry are still those of 445566.
  device.items.set('mnemonic', encryptMnemonic(phrase, await getPasswordForPin(earlierPin)))
  device.items.set('PIN', earlierPin)
  const accounts = await getKeychainAccounts()
  // While the account was unlocked, `unlockAccount` would return at once and never ask for a PIN.
  await accounts.unlock(address, await getPasswordForPin(PIN), 1e-9) // is over at once

  clearPasswordCaches()
  const account = { pincodeType: PincodeType.PhoneAuth }
  await drawNavigator({ state: { web3: { account: address }, account } })
  // Not awaited yet, because it can't end before the PIN is typed on the drawn screen.
  const payment = run(getConnectedUnlockedAccount)
  await typePin(PIN)
  expect(await payment).toBe(address)
  expect(await getStoredMnemonic(address)).toBe(phrase)
  expect(await getPincodeWithBiometry()).toBe(PIN)
})

test('the address is waited for', async () => {
  const channel = stdChannel()
  const io = { dispatch: store.dispatch, getState: store.getState, channel }
  const address = runSaga(io, getWalletAddress).toPromise()
  const action = setAccount('0xABCDEF0000000000000000000000000000000000')
  // The store must have the address before the channel wakes the saga. The other way round,
  // `getWalletAddress` would select null again and wait for a further action.
  store.dispatch(action)
  channel.put(action)
  expect(await address).toBe('0xabcdef0000000000000000000000000000000000')
})

describe('a stored state at start', () => {
  const account = '0x58a57ed9d8d624cbd12e2c467d34787555bb1b25'
  const state = { web3: { account } }
  const keyItem = `account--2021-01-10T11:14:50.298Z--${account.slice(2)}`
  const hashItem = `PASSWORD_HASH-${account.slice(2)}`

  // The last column tells whether the state is kept. That takes both the key and the pepper; a
  // missing hash does no harm.
  test.each([
    ['is kept with its wallet', [keyItem, hashItem, 'PEPPER', 'mnemonic'], true],
    ['is kept when only the hash of the PIN is gone', [keyItem, 'PEPPER', 'mnemonic'], true],
    ['goes when its wallet is on another phone', [], false],
    ['goes when the removal of its wallet was cut short', [hashItem, 'PEPPER', 'PIN'], false],
    ['goes when nothing can open its wallet any more', [keyItem, 'mnemonic'], false],
  ])('%s', async (_, items, isKept) => {
    device.items = new Map(items.map((name) => [name, 'x']))
    expect(await resetStateOnInvalidStoredAccount(state)).toBe(isKept ? state : undefined)
    // When the state goes, the key goes with it and the other items stay: of the last row only
    // `mnemonic` is left.
    const left = isKept ? items : items.filter((name) => !name.startsWith('account--'))
    device.items.delete('PENDING_ITEMS') // the empty journal
    expect([...device.items.keys()]).toEqual(left)
  })

  // The stored address has no key here, and the key that is here belongs to another address, so
  // nothing may be removed.
  test('goes without the keys of a wallet that came later', async () => {
    const later = ['account--2022-02-02T00:00:00.000Z--b5267109aaf9a4ecd27622dd5c11e1de135d9366']
    later.push('PEPPER', 'mnemonic', 'PASSWORD_HASH-b5267109aaf9a4ecd27622dd5c11e1de135d9366')
    device.items = new Map(later.map((name) => [name, 'x']))
    expect(await resetStateOnInvalidStoredAccount(state)).toBeUndefined()
    expect([...device.items.keys()]).toEqual(later)
  })

  test('is kept, and all keys with it, when the keychain cannot be read', async () => {
    // There is no pepper either, which in the table above costs the wallet its key. A failing read
    // must not be taken for a missing item.
    device.items = new Map([[keyItem, 'x']])
    jest.spyOn(device, 'read').mockRejectedValue(new Error('User interaction is not allowed.'))
    expect(await resetStateOnInvalidStoredAccount(state)).toBe(state)
    expect(device.items.size).toBe(1)
  })

  test('that is none stays none', async () => {
    expect(await resetStateOnInvalidStoredAccount(undefined)).toBeUndefined()
  })
})
