/*
 * Tests the wallet import against a started app and its test services, by dispatching actions or
 * by using the drawn screen, and then checks the store and the keychain. One app serves all tests,
 * so beforeEach empties the keychain, forgets the account and sets a PIN, as on a new phone. Money
 * is real to the app: fund puts it on a test chain, while control makes chosen requests fail. An
 * import without useEmptyWallet therefore succeeds only if the app finds funds or already has the
 * wallet.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { transact } from 'services/contracts/transact'
import { POOL, poolAbi, pools } from 'services/earn/pools'
import {
  chooseRestoreAccount,
  initializeAccount,
  setPincodeSuccess,
  startStoreWipeRecovery,
} from 'src/account/actions'
import { PincodeType } from 'src/account/types'
import { importBackupPhrase, importStoredWallet } from 'src/import/actions'
import { Screens } from 'src/navigator/Screens'
import { checkPin } from 'src/pincode/checkPin'
import { rememberPin } from 'src/pincode/requestPincodeInput'
import { experiments } from 'src/platform/experiments'
import { getSupportedNetworkIdsForTokenBalances } from 'src/tokens/supportedNetworks'
import { suggestMnemonicCorrections } from 'src/web3/phraseChecks'
import { getStoredMnemonic } from 'src/web3/storedPhrases'
import { isDisabled, press } from 'testing/byTestId'
import { control } from 'testing/control'
import { drawScreen, untilScreen } from 'testing/drawScreen'
import { keychain as device } from 'testing/memoryKeychain'
import { type App, startApp } from 'testing/startApp'
import { until } from 'testing/until'
import { type Address, erc20Abi } from 'viem'
import { english, generateMnemonic, mnemonicToAccount } from 'viem/accounts'

// Jest lifts this call above the imports, so the factory has to require the module itself. It is
// the module imported as device, which lets the tests inspect and delete what the app stored.
jest.mock('src/platform/keychain', () => require('testing/memoryKeychain'))

let app: App

/** For phrases of 24 words. */
const CELO_PATH = "m/44'/52752'/0'/0/0"

const state = () => app.state()

/** Resolves when the import has ended, whichever way. */
function restore(phrase: string, useEmptyWallet = false) {
  // The reducer raises the flag during dispatch, so the wait below can't mistake the idle state
  // from before for the end.
  app.dispatch(importBackupPhrase(phrase, useEmptyWallet))
  return until(() => !state().imports.isImportingWallet)
}

/**
 * Makes token queries about this wallet fail, so whatever restores it can't have relied on its
 * balance.
 */
const refuseBalanceOf = (phrase: string) =>
  control(app.services, '/next', {
    path: '/data/graphql',
    about: mnemonicToAccount(phrase).address,
    status: 503,
    isLasting: true,
  })

/**
 * Uses viem's default derivation path, which suits the phrases of 12 words here. Lower case
 * matches the form in which the store keeps the account.
 */
const addressOf = (phrase: string) => mnemonicToAccount(phrase).address.toLowerCase() as Address

async function fundedPhrase() {
  const phrase = generateMnemonic(english)
  await app.services.chains['ethereum-sepolia'].fund(addressOf(phrase))
  return phrase
}

beforeAll(async () => {
  app = await startApp()
  // Until the service has named the networks, only Celo is asked for balances.
  await until(() => getSupportedNetworkIdsForTokenBalances().length > 1)
})

/**
 * Imitates redux-persist loading a state without an account. The keychain is left alone, so the
 * wallet's secrets outlive the state.
 */
const loseState = () =>
  app.dispatch({
    type: 'persist/REHYDRATE',
    payload: {
      web3: { account: null },
      account: { backupCompleted: false, recoveringFromStoreWipe: false },
    },
  })

/**
 * The keychain must be emptied as well as the state, or a wallet of an earlier test would count as
 * already on the device. The PIN is remembered at the end so that the import can store secrets
 * without asking for it.
 */
async function getNewPhone() {
  device.items.clear()
  loseState()
  app.dispatch(setPincodeSuccess(PincodeType.CustomPin))
  app.dispatch(chooseRestoreAccount())
  await rememberPin('258036')
}

beforeEach(async () => {
  await getNewPhone()
  jest.spyOn(console, 'error').mockImplementation(() => {})
})

// First of all: where the imports of the other tests lead would open over their screen.
const phraseField = () => screen.findByTestId('ImportWalletBackupKeyInputField')

async function typeAndRestore(phrase: string) {
  fireEvent.change(await phraseField(), { target: { value: phrase } })
  // Restore becomes enabled only after the typed phrase has been rendered and found valid, so
  // pressing at once could do nothing.
  await waitFor(() => expect(isDisabled('ImportWalletButton')).toBe(false))
  await press('ImportWalletButton')
}

test('a wallet that was made by mistake and comes late keeps nobody from restoring theirs', async () => {
  const phrase = await fundedPhrase()
  await drawScreen(Screens.ImportWallet, undefined, { store: app.store })
  await screen.findByText('Cancel')
  // The other wallet is created while the restore screen is already open; the typed one must still
  // replace it.
  act(() => void app.dispatch(initializeAccount()))
  await waitFor(() => expect(state().web3.account).not.toBeNull())

  await typeAndRestore(phrase)
  await untilScreen(Screens.VerificationStartScreen)
  expect(state().web3.account).toBe(addressOf(phrase))
})

test('who refuses an empty wallet finds the phrase as they typed it, and can take it after all', async () => {
  const phrase = generateMnemonic(english)
  await drawScreen(Screens.ImportWallet, { clean: true }, { store: app.store })
  await typeAndRestore(phrase)
  await press('ConfirmUseAccountDialog/SecondaryAction')
  await waitFor(() => expect(screen.queryByTestId('ConfirmUseAccountDialog')).toBeNull())
  // The phrase survives because refusing sets clean to false along with closing the dialog.
  expect(await phraseField()).toHaveProperty('value', phrase)

  // The refusal withdrew any consent, so the same phrase leads to the question again before it is
  // accepted.
  await press('ImportWalletButton')
  await press('ConfirmUseAccountDialog/PrimaryAction')
  await untilScreen(Screens.VerificationStartScreen)
  expect(state().web3.account).toBe(addressOf(phrase))
})

// Tokens and pools are read from different paths. Failure of either leaves the balance unknown,
// which must change the dialog's wording but not block the wallet.
test.each([
  ['tokens', '/data/graphql'],
  ['pools', '/api/hooks-api/getPositions'],
])('a wallet whose %s cannot be read is not called empty, and can be used', async (_, path) => {
  const phrase = generateMnemonic(english)
  await control(app.services, '/next', { path, status: 503, isLasting: true })
  await drawScreen(Screens.ImportWallet, { clean: true }, { store: app.store })
  await typeAndRestore(phrase)
  const question = await screen.findByTestId('ConfirmUseAccountDialog')
  expect(question.textContent).toMatch(/couldn’t check/)
  expect(question.textContent).not.toMatch(/doesn’t have any funds/)
  await press('ConfirmUseAccountDialog/PrimaryAction')
  await untilScreen(Screens.VerificationStartScreen)
  // The wallet is taken by consent and not because funds were found, so the phrase doesn't count
  // as a proven backup.
  expect([state().web3.account, state().account.backupCompleted]).toEqual([
    addressOf(phrase),
    false,
  ])
  // The services are shared, so the lasting failure has to be lifted for the tests that follow.
  await control(app.services, '/asBefore', { path })
})

test('a wallet that holds money is restored, whatever its phrase was typed like', async () => {
  const phrase = await fundedPhrase()
  // Adds outer spaces, a line break in place of the first space, and capitals; the stored phrase
  // must show none of them.
  await restore(`  ${phrase.replace(' ', '\n').toUpperCase()} `)
  expect(state().web3.account).toBe(addressOf(phrase))
  expect(state().account.backupCompleted).toBe(true)
  expect(await getStoredMnemonic(state().web3.account)).toBe(phrase)
})

test.each([
  ['without its accents', `${'ábaco '.repeat(11)}abierto`, `${'abaco '.repeat(11)}abierto`],
  [
    'with the numbers of its words',
    'legal winner thank year wave sausage worth useful legal winner thank yellow',
    '1. legal 2. winner 3. thank 4. year 5. wave 6. sausage 7. worth 8. useful 9. legal 10. winner 11. thank 12. yellow',
  ],
  [
    'from a metal plate with four letters of each word',
    'legal winner thank year wave sausage worth useful legal winner thank yellow',
    'LEGA WINN THAN YEAR WAVE SAUS WORT USEF LEGA WINN THAN YELL',
  ],
])('a phrase that is typed %s opens its wallet, also an empty one', async (_, phrase, typed) => {
  // With useEmptyWallet no balance is asked for, so only the reading of the words is tested.
  await restore(typed, true)
  expect(state().web3.account).toBe(addressOf(phrase))
  // NFKD splits an accented letter into the letter and a combining mark, so "ábaco" is stored in
  // another form than the literal above and a direct comparison would fail.
  expect(await getStoredMnemonic(addressOf(phrase))).toBe(phrase.normalize('NFKD'))
})

test('an empty wallet is taken only when the user wants it', async () => {
  // 256 bits of entropy make 24 words, where the default of 128 makes 12.
  const phrase = generateMnemonic(english, 256)
  await restore(phrase)
  expect(state().web3.account).toBeNull()
  // These two items are there without any wallet, so the unanswered question has left neither
  // phrase nor key behind.
  expect([...device.items.keys()].sort()).toEqual(['PENDING_ITEMS', 'PEPPER'])

  await restore(phrase, true)
  // A phrase of 24 words is expected at CELO_PATH, not at viem's default path. The cast is needed
  // because viem's type allows only paths with Ethereum's coin type.
  expect(state().web3.account).toBe(
    mnemonicToAccount(phrase, { path: CELO_PATH as never }).address.toLowerCase()
  )
})

test('a phrase that opens only an empty wallet, as a slip may, proves no backup; the one shown then does', async () => {
  await restore(generateMnemonic(english), true)
  const { account } = state().web3
  expect(state().account.backupCompleted).toBe(false)

  const shown = await getStoredMnemonic(account)
  // The same wallet gets money before the second import; finding it is what makes the phrase count
  // as a backup.
  await app.services.chains['ethereum-sepolia'].fund(account as Address)
  await getNewPhone()
  await restore(shown!)
  expect([state().web3.account, state().account.backupCompleted]).toEqual([account, true])
})

describe('a wallet of which only the state was lost', () => {
  let phrase: string

  beforeEach(async () => {
    phrase = generateMnemonic(english)
    await restore(phrase, true)
    // With two wallets in the keychain, recovery has to pick by address and not take the latest or
    // the only one.
    await restore(generateMnemonic(english), true) // another one, made under the same PIN
    loseState()
    await refuseBalanceOf(phrase)
  })

  const bringBack = () => {
    // Has to come first: the import takes the address to recover from the state that this action
    // sets.
    app.dispatch(startStoreWipeRecovery(addressOf(phrase)))
    app.dispatch(importStoredWallet())
    return until(() => !state().imports.isImportingWallet)
  }

  test('comes back by its PIN alone', async () => {
    await bringBack()
    expect(state().web3.account).toBe(addressOf(phrase))
    expect(await getStoredMnemonic(addressOf(phrase))).toBe(phrase)
    expect(state().account.backupCompleted).toBe(false) // nobody has shown a copy of the phrase
  })

  test('comes back by its key when its phrase is gone, shows no other one, and says so', async () => {
    // Removes the phrases of both wallets but leaves the keys, so recovery has to fall back on the
    // key.
    for (const name of device.items.keys()) {
      if (name.startsWith('mnemonic--')) device.items.delete(name)
    }
    await bringBack()
    expect(state().web3.account).toBe(addressOf(phrase))
    // Null shows that the key was stored without a phrase, rather than with one that belongs to
    // another wallet.
    expect(await getStoredMnemonic(addressOf(phrase))).toBeNull()
    await until(() => state().alert?.title === 'This wallet has no backup')
  })

  test('comes back by its phrase when the PIN is forgotten, without a question or a connection', async () => {
    // A new PIN takes the place of the one under which the wallet was stored, so its old entries
    // can't be opened; the phrase is the only way in.
    app.dispatch(setPincodeSuccess(PincodeType.CustomPin))
    await rememberPin('730461')
    // Passes no consent although the balance can't be read: the address in the keychain is enough
    // to skip the question.
    await restore(phrase)
    expect(state().web3.account).toBe(addressOf(phrase))
    // The import must store the wallet again under the new PIN.
    expect(await checkPin('730461', addressOf(phrase))).toBe(true)
    expect(state().account.backupCompleted).toBe(true)
  })
})

test('a mistyped word is corrected when that leads to a wallet that holds money', async () => {
  const words = (await fundedPhrase()).split(' ')
  const phrase = words.join(' ')
  // Replaces the last letter of the twelfth word with q, so "yellow" would become "yelloq", which
  // is no word of the list.
  await restore([...words.slice(0, 11), `${words[11]!.slice(0, -1)}q`].join(' '))
  expect(state().web3.account).toBe(addressOf(phrase))
  expect(await getStoredMnemonic(state().web3.account)).toBe(phrase)
  expect(state().account.backupCompleted).toBe(false) // the next phone may not find the slip
})

test('a mistyped word is corrected while one network does not answer', async () => {
  const typed = 'soda adjust rain cost merry alert kiss abe feed daughter bargain day'
  const suggestions = suggestMnemonicCorrections(typed)
  // Skips seven suggestions and funds the eighth. Five balances are checked at a time, so the
  // search must drop empty candidates and go on past the first five to find it.
  for (let empty = 0; empty < 7; empty++) suggestions.next()
  const phrase: string = suggestions.next().value
  await app.services.chains['ethereum-sepolia'].fund(addressOf(phrase))
  const path = '/data/graphql'
  await control(app.services, '/next', {
    path,
    about: 'celo_alfajores',
    status: 503,
    isLasting: true,
  })
  await restore(typed)
  await control(app.services, '/asBefore', { path })
  expect(state().web3.account).toBe(addressOf(phrase))
})

test('wrong words are named, and nothing is stored', async () => {
  const words = generateMnemonic(english).split(' ')
  // Keeps the count at 12, so the two unknown words are what makes the phrase invalid.
  await restore([...words.slice(0, 10), 'qwerty', 'zentavo'].join(' '))
  expect(state().alert).toMatchObject({
    message: expect.stringContaining('qwerty, zentavo'),
    dismissAfter: null,
  })
  expect(state().web3.account).toBeNull()
})

/** Puts money into a pool for somebody who has none. */
async function depositFor(owner: Address) {
  const { networkId, asset } = pools[0]!
  const chain = app.services.chains[networkId]
  // A stranger pays, so the owner's own token balance stays at zero and only the pool shows that
  // they have something.
  const from = addressOf(generateMnemonic(english))
  await chain.fund(from)
  // The approval must go first, since the pool can collect the tokens from the payer only after
  // it.
  const approval = { abi: erc20Abi, functionName: 'approve', args: [POOL, 100n] } as const
  await transact(chain, { from, to: asset.address!, ...approval })
  const deposit = { abi: poolAbi, functionName: 'deposit', args: [100n, owner] } as const
  await transact(chain, { from, to: POOL, ...deposit })
}

test.each<[string, (phrase: string) => unknown]>([
  [
    'on one network, while another does not answer',
    async (phrase) => {
      await app.services.chains['ethereum-sepolia'].fund(addressOf(phrase))
      // The funds are on another network than the failing one: an incomplete answer that already
      // shows money is enough.
      const override = { about: 'celo_alfajores', status: 503 }
      await control(app.services, '/next', { path: '/data/graphql', ...override })
    },
  ],
  [
    'on a network that the service has not named yet',
    async (phrase) => {
      await app.services.chains['ethereum-sepolia'].fund(addressOf(phrase))
      // Taken before the spy replaces it, because the mock has to call the real function.
      const { getConfig, version } = experiments
      const before = version()
      jest
        .spyOn(experiments, 'getConfig')
        .mockImplementation((name) =>
          version() > before
            ? getConfig(name)
            : { isInitialized: true, isAnswered: false, get: (_, fallback) => fallback }
        )
    },
  ],
  ['in a pool, to the last cent', (phrase) => depositFor(addressOf(phrase))],
])('nobody is told that they have nothing whose savings are %s', async (_, save) => {
  const phrase = generateMnemonic(english)
  await save(phrase)
  await restore(phrase)
  // No consent was given, so an account in the store means that the savings were found; the
  // completed backup confirms it.
  expect([state().web3.account, state().account.backupCompleted]).toEqual([addressOf(phrase), true])
})
