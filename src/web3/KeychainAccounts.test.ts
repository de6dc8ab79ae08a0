/*
 * Runs the key storage, the unlocking and the signing of accounts against a keychain held in
 * memory. The tests share that one keychain through `device`: its `items` are what the code under
 * test has stored, and its `fault` can make storing fail. Both are reset before each test. Tests
 * either write encrypted items by hand and watch how accounts are found and opened, or add an
 * account and look at the items that result.
 */
import { getKeychainAccounts } from 'src/web3/contracts'
import { encryptPrivateKey, KeychainAccounts } from 'src/web3/KeychainAccounts'
import { signerOf } from 'src/web3/keys'
import { encryptMnemonic } from 'src/web3/mnemonic'
import { keychain as device } from 'testing/memoryKeychain'
import { keccak256, recoverMessageAddress, recoverTransactionAddress, toHex } from 'viem'
import 'testing/store'

// Jest hoists this above the imports, so the code under test and `device` share one module, and
// the factory has to load it with `require`.
jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))

const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
const address = '0x58a57ed9d8d624cbd12e2c467d34787555bb1b25' // of that phrase
const key = '0x33fa40f84e854b941c2b0436dd4a256e1df1cb41b9c1c0ccc8446408c19b8bf9'
const otherAddress = '0xb5267109aaf9a4ecd27622dd5c11e1de135d9366'
const otherKey = '0x2a4abc710715b466b6fbf173821c44406b40e2b91321c2eb2a43039d65c0d000'
/**
 * Must give the same names as `accountStorageKey`, or accounts put here by hand are not found.
 */
const itemOf = (time: string, account: string) => `account--${time}--${account.slice(2)}`

beforeEach(() => {
  device.items.clear()
  device.fault = () => undefined
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => {})
  }
})

afterEach(() => jest.useRealTimers())

test('an account signs for ten minutes after each unlock', async () => {
  // These two stay real so that awaited work can finish while the clock stands still.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask'] })
  const accounts = new KeychainAccounts()
  await accounts.addAccount(key, 'password')
  // Capitals without "0x" must find the same account. It is fetched before any unlock, and later
  // unlocks take effect on this very object.
  const account = accounts.getSigningAccount(address.toUpperCase().replace('0X', ''))!
  const sign = () => account.signMessage({ message: 'hello' })

  await expect(sign()).rejects.toThrow('authentication needed: password or unlock')
  // The key is compared with the address before it is kept, so another account's key never gets to
  // sign.
  await expect(account.unlock(otherKey)).rejects.toThrow(
    'does not match the expected account address'
  )
  expect(await accounts.unlock(address, 'passwort', 600)).toBe(false)
  expect(accounts.isUnlocked(address)).toBe(false)

  expect(await accounts.unlock(address, 'password', 600)).toBe(true)
  // 600 seconds are 600,000 ms and the limit itself is excluded: at 599,999 signing works, one
  // millisecond later it doesn't.
  jest.advanceTimersByTime(599_999)
  expect(
    (await recoverMessageAddress({ message: 'hello', signature: await sign() })).toLowerCase()
  ).toBe(address)
  jest.advanceTimersByTime(1)
  await expect(sign()).rejects.toThrow('authentication needed')

  // 1e7 ms are 10,000 seconds, well past the 600. If the elapsed time came from the date, setting
  // that back would make it 0 and open the account again.
  const now = Date.now()
  await accounts.unlock(address, 'password', 600)
  jest.advanceTimersByTime(1e7)
  jest.setSystemTime(now) // somebody sets the phone's clock back
  await expect(sign()).rejects.toThrow('authentication needed')

  // A duration of 0 has no end, so signing still works after 1e10 ms, about 115 days.
  await accounts.unlock(address, 'password', 0)
  jest.advanceTimersByTime(1e10)
  await sign()
})

test.each([
  ['of today', { maxFeePerGas: 2n, maxPriorityFeePerGas: 1n }],
  ['with one price', { gasPrice: 2n }],
  ['that was signed before', { maxFeePerGas: 2n, r: toHex(1), s: toHex(1), yParity: 1 }],
])('a transaction %s gets another hash whenever it is signed', async (_, fields) => {
  const transaction = { to: otherAddress, chainId: 1, nonce: 7, gas: 21_000n, ...fields } as const
  const sign = () => signerOf(key).signTransaction(transaction)
  const signed = [await sign(), await sign()] as const
  // Deterministic signing would give the same bytes twice for equal fields; both results must
  // still lead back to the same sender.
  expect(signed[0]).not.toBe(signed[1])
  for (const serializedTransaction of signed) {
    const sender = await recoverTransactionAddress({ serializedTransaction } as never)
    expect(sender.toLowerCase()).toBe(address)
  }
})

test('accounts come oldest first, and a missing key is made anew from the phrase', async () => {
  // Put in newest first, so the order expected below can only come from the times in the names.
  device.items
    .set(itemOf('2022-02-02T00:00:00.000Z', `0x${'a'.repeat(40)}`), 'x')
    .set(itemOf('2021-01-10T11:14:50.298Z', otherAddress), encryptPrivateKey(otherKey, 'password'))
    .set('mnemonic', encryptMnemonic(phrase, 'password'))
  const accounts = new KeychainAccounts()
  await accounts.loadExistingAccounts({ address, createdAt: new Date('2023-03-03') })
  expect(accounts.getAccounts()).toEqual([address, otherAddress, `0x${'a'.repeat(40)}`])

  expect(await accounts.unlock(address, 'password', 600)).toBe(true)
  // The known account's own date, 2023, is later than the oldest item's, so it gets that item's
  // time less one millisecond: .298 becomes .297. The unlock stores the key under this name, which
  // keeps the account first.
  expect(device.items.has(itemOf('2021-01-10T11:14:50.297Z', address))).toBe(true)

  const unrelated = new KeychainAccounts()
  unrelated.addExistingAccount({
    address: `0x${'b'.repeat(40)}`,
    createdAt: new Date(),
    importFromMnemonic: true,
  })
  // The stored phrase is not this account's, so there is no key to make. That throws, whereas a
  // wrong password gives false.
  await expect(unrelated.unlock(`0x${'b'.repeat(40)}`, 'password', 600)).rejects.toThrow(
    'No mnemonic found in storage'
  )
})

test('what a password opens counts only when it is the key of the account', async () => {
  const accounts = new KeychainAccounts()
  await accounts.addAccount(key, 'password')
  const [item] = device.items.keys()
  // The first is a valid key of another address; from the second no address can be derived. Both
  // decrypt properly and must still count as a wrong password.
  for (const content of [otherKey, 'no key at all']) {
    const stored = encryptPrivateKey(content, 'other password')
    device.items.set(item!, stored)
    expect(await accounts.unlock(address, 'other password', 600)).toBe(false)
    expect(await accounts.updatePassphrase(address, 'other password', 'new')).toBe(false)
    // The item must stay as it was, since encrypting the wrong content anew would replace what is
    // stored.
    expect(device.items.get(item!)).toBe(stored)
  }
})

test('an account whose key could not be stored is not there', async () => {
  const accounts = new KeychainAccounts()
  device.fault = () => 'refused'
  await expect(accounts.addAccount(key, 'password')).rejects.toThrow()
  // An account is registered only after its key is stored, so the same key can be added once
  // storing works again.
  expect(accounts.getAccounts()).toEqual([])
  device.fault = () => undefined
  await accounts.addAccount(key, 'password')
  await expect(accounts.addAccount(key.slice(2), 'password')).rejects.toThrow(
    'keychainAccountAlreadyExists'
  )

  // The item keeps its name and only its content is encrypted anew, so the old password stops
  // working at once.
  expect(await accounts.updatePassphrase(address, 'password', 'new')).toBe(true)
  expect(await accounts.unlock(address, 'password', 600)).toBe(false)
  expect(await accounts.unlock(address, 'new', 600)).toBe(true)
})

test('a phone that was locked at the first look does not hide its wallet for the whole run', async () => {
  device.items.set(itemOf('2021-01-10T11:14:50.298Z', address), 'x')
  // Only the first listing fails. The second call must list again instead of repeating the
  // failure.
  jest.spyOn(device, 'list').mockRejectedValueOnce(new Error('User interaction is not allowed.'))
  await expect(getKeychainAccounts()).rejects.toThrow('keychainFetchAccounts')
  expect((await getKeychainAccounts()).getAccounts()).toEqual([address])
})

test('typed data is signed as in the example of EIP-712', async () => {
  const accounts = new KeychainAccounts()
  // The example's private key is the Keccak-256 hash of "cow".
  const cow = await accounts.addAccount(keccak256(toHex('cow')), 'password')
  await accounts.unlock(cow.address, 'password', 600)
  const signature = await accounts.getSigningAccount(cow.address)!.signTypedData({
    domain: {
      name: 'Ether Mail',
      version: '1',
      chainId: 1,
      verifyingContract: '0xCcCCccccCCCCcCCCCCCcCcCccCcCCCcCcccccccC',
    },
    types: {
      Person: [
        { name: 'name', type: 'string' },
        { name: 'wallet', type: 'address' },
      ],
      Mail: [
        { name: 'from', type: 'Person' },
        { name: 'to', type: 'Person' },
        { name: 'contents', type: 'string' },
      ],
    },
    primaryType: 'Mail',
    message: {
      from: { name: 'Cow', wallet: '0xCD2a3d9F938E13CD947Ec05AbC7FE734Df8DD826' },
      to: { name: 'Bob', wallet: '0xbBbBBBBbbBBBbbbBbbBbbbbBBbBbbbbBbBbbBBbB' },
      contents: 'Hello, Bob!',
    },
  })
  // A fixed value can be expected because typed data, unlike the transactions above, is signed
  // deterministically.
  expect(signature).toBe(
    '0x4355c47d63924e8a72e509b65029052eb6c299d53a04e167c5775fd466751c9d07299936d304c153f6443dfa05f40ff007d72911b6f72307f996231605b915621c'
  )
})
