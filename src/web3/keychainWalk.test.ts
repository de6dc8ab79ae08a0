// All that people do with wallets, in any order, on keychains that fail, lock or answer late, with an app
// that is killed between any two changes. Beside it stands what must be true then.
import { pbkdf2Sync } from 'node:crypto'
import { runSaga, type Saga } from 'redux-saga'
import type { StackParamList } from 'src/navigator/types'
import { aesDecrypt, aesEncrypt } from 'src/storage/aes'
import { trimLeading0x } from 'src/web3/address'
import { type Fault, MemoryKeychain } from 'testing/memoryKeychain'
import { toHex } from 'viem'
import { mnemonicToAccount } from 'viem/accounts'

/** `SEEDS=200 STEPS=40` runs longer, and `FIRST_SEED=7` begins with a seed that has failed. */
const { FIRST_SEED = 1, SEEDS = 6, STEPS = 12 } = process.env
const seeds = Array.from({ length: Number(SEEDS) }, (_, index) => Number(FIRST_SEED) + index)

const PINS = ['112358', '258036', '730461']
const PHRASES = [
  'legal winner thank year wave sausage worth useful legal winner thank yellow',
  'letter advice cage absurd amount doctor acoustic avoid letter advice cage above',
]

interface Wallet {
  address: string
  key: string
  /** Null when an earlier version has overwritten it. */
  phrase: string | null
  pin: string
}

/** What must be there. */
interface World {
  wallets: Wallet[]
  claimLinks: string[]
}

const walletOf = (phrase: string, pin: string): Wallet => {
  const account = mnemonicToAccount(phrase)
  return {
    address: account.address.toLowerCase(),
    key: trimLeading0x(toHex(account.getHdKey().privateKey!)),
    phrase,
    pin,
  }
}
const withWallet = (wallets: Wallet[], wallet: Wallet) => [
  ...wallets.filter(({ address }) => address !== wallet.address),
  wallet,
]

/** What outlasts the app. */
interface Disk {
  items: Map<string, string>
  state?: Record<string, unknown>
}

// What isn't of the wallet's keys, and would take long to load at each start.
const keptModules = [
  '@reduxjs/toolkit',
  'react',
  'react-native',
  'src/platform/appInfo',
  'src/platform/random',
  'src/web3/keys',
  'viem',
  'viem/accounts',
].map((name) => [name, require(name)] as const)
const elsewhere = {
  'src/account/api': { lookupPhoneNumbers: async () => [] },
  'src/analytics/AppAnalytics': { AppAnalytics: { track: () => {}, reset: () => {} } },
  'src/app/restartApp': { restartApp: () => {} },
  'src/i18n/translator': { translator: { t: (key: string) => key } },
  'src/navigator/screenLoader': { loadScreen: async () => {} },
  'src/onboarding/steps': { goToNextOnboardingScreen() {}, onboardingPropsSelector() {} },
  'src/statsig': {},
  // On a thread of its own it would end at another time in each run.
  'src/platform/pbkdf2': {
    pbkdf2Sha512: async (password: Uint8Array, salt: Uint8Array, rounds: number, length: number) =>
      new Uint8Array(pbkdf2Sync(password, salt, rounds, length, 'sha512')),
  },
}

/** The app's own code, as a new start has it. */
function load(keychain: MemoryKeychain, navigation: object) {
  jest.resetModules()
  for (const [name, module] of [...keptModules, ...Object.entries(elsewhere)]) {
    jest.doMock(name, () => module)
  }
  jest.doMock('src/platform/keychain', () => ({ keychain }))
  jest.doMock('src/navigator/NavigationService', () => navigation)
  jest.doMock('src/utils/waiting', () => ({
    ...jest.requireActual('src/utils/waiting'),
    pause: async () => {},
  }))
  return {
    ...(require('testing/store') as typeof import('testing/store')),
    ...(require('src/account/actions') as typeof import('src/account/actions')),
    ...(require('src/account/saga') as typeof import('src/account/saga')),
    ...(require('src/deepLinks/waitingClaims') as typeof import('src/deepLinks/waitingClaims')),
    ...(require('src/import/actions') as typeof import('src/import/actions')),
    ...(require('src/import/importBackupPhraseSaga') as typeof import('src/import/importBackupPhraseSaga')),
    ...(require('src/pincode/authentication') as typeof import('src/pincode/authentication')),
    ...(require('src/pincode/checkPin') as typeof import('src/pincode/checkPin')),
    ...(require('src/pincode/choosePin') as typeof import('src/pincode/choosePin')),
    ...(require('src/pincode/findWallet') as typeof import('src/pincode/findWallet')),
    ...(require('src/pincode/password') as typeof import('src/pincode/password')),
    ...(require('src/pincode/requestPincodeInput') as typeof import('src/pincode/requestPincodeInput')),
    ...(require('src/pincode/updatePin') as typeof import('src/pincode/updatePin')),
    ...(require('src/root/reducersList') as typeof import('src/root/reducersList')),
    ...(require('src/store/rehydrate') as typeof import('src/store/rehydrate')),
    ...(require('src/web3/accountChecker') as typeof import('src/web3/accountChecker')),
    ...(require('src/web3/contracts') as typeof import('src/web3/contracts')),
  }
}

/** One run of the app, and the person before it. */
async function start({ items, state }: Disk, trouble?: (keychain: MemoryKeychain) => void) {
  const keychain = Object.assign(new MemoryKeychain(), { items: new Map(items) })
  trouble?.(keychain)
  const person = { pin: '', sees: '' }
  const askForPin = async (params: StackParamList['PincodeEnter']) => {
    params.onShow?.()
    const account = app.store.getState().web3.account ?? params.account
    try {
      const isRight =
        params.withVerification && account
          ? await app.checkPin(person.pin, account)
          : !(await params.judgePin?.(person.pin))
      isRight ? params.onSuccess?.(person.pin) : params.onCancel?.()
    } catch {
      void askForPin(params) // the phone was locked
    }
  }
  const show = (screen: string, params?: object) => {
    person.sees = screen
    if (screen === 'PincodeEnter') void askForPin(params as never)
  }
  const app = load(keychain, {
    navigate: show,
    navigateClearingStack: show,
    closeScreen: () => {},
    whenNavigatorIsReady: async () => {},
  })
  /** Each state that may be on the disk, and how many changes of the keychain came before it. */
  const states = [{ at: 0, state }]
  app.store.subscribe(() =>
    states.push({ at: keychain.history.length, state: app.store.getState() as never })
  )
  app.store.dispatch(app.rehydrate({ ...(await app.resetStateOnInvalidStoredAccount(state)) }))
  const account = () => app.store.getState().web3.account
  const run = <S extends Saga>(saga: S, ...args: Parameters<S>) =>
    runSaga(app.store, saga, ...args).toPromise()
  return { ...app, keychain, person, states, account, run }
}
type App = Awaited<ReturnType<typeof start>>

interface Step {
  app: App
  world: World
  pin: string
  /** Below a limit. */
  random: (limit: number) => number
  /** Notes what must be true from now on. */
  reach: (change: Partial<World>) => void
}

const walletInUse = ({ app, world }: Step) =>
  world.wallets.find(({ address }) => address === app.account())

const operations = {
  async create(step: Step) {
    if (step.app.account()) return
    await beginAnew(step)
    await step.app.run(step.app.initializeAccountSaga)
    await noteNewWallet(step, step.pin)
  },

  /** Who goes back while the wallet is being made chooses another PIN. */
  async createWithAnotherPin(step: Step) {
    const { app, pin, random } = step
    if (app.account()) return
    await beginAnew(step)
    const isMade = app.run(app.initializeAccountSaga)
    for (let turn = random(400); turn > 0; turn--) await null
    const other = PINS[random(PINS.length)]!
    const wasMade = app.account() !== null
    const isChosen = await app.choosePin(other)
    await isMade
    const { world } = step
    await noteNewWallet(step, pin) // as an app that is killed may leave it
    if (wasMade) {
      if (isChosen) changePinOf(step, pin, other)
    } else {
      step.world = world
      await noteNewWallet(step, other)
    }
  },

  /** Also over a wallet that was made by mistake, whose PIN may change on the way. */
  async restore(step: Step) {
    const { app, pin, random } = step
    const mistaken = walletInUse(step)
    let pinInUse = pin
    if (mistaken) {
      app.person.pin = mistaken.pin
      const isChosen = await app.choosePin(pin)
      if (isChosen) changePinOf(step, mistaken.pin, pin)
      else pinInUse = mistaken.pin
    } else {
      await beginAnew(step)
    }
    app.person.pin = pinInUse
    const restored = walletOf(PHRASES[random(PHRASES.length)]!, pinInUse)
    await app.run(app.importBackupPhraseSaga, app.importBackupPhrase(restored.phrase!, true))
    if (app.account() === restored.address && !app.store.getState().alert?.underlyingError) {
      step.reach({ wallets: withWallet(step.world.wallets, restored) })
    }
  },

  /** "There is a wallet on this device". */
  async open({ app, pin }: Step) {
    if (app.account()) return
    app.person.pin = pin
    let found: string | undefined
    const judge = async (typed: string) => {
      found = await app.findWallet(typed)
      return found ? null : {}
    }
    await app.requestPincodeInput(false, true, undefined, judge).catch(() => {})
    if (!found) return
    app.store.dispatch(app.startStoreWipeRecovery(found))
    await app.run(app.importStoredWalletSaga)
  },

  async changePin(step: Step) {
    const { app, pin } = step
    const inUse = walletInUse(step)
    if (!inUse) return
    app.person.pin = inUse.pin
    if (!(await app.ensurePincode())) return
    if (await app.updatePin(inUse.address, inUse.pin, pin)) changePinOf(step, inUse.pin, pin)
  },

  async remove(step: Step) {
    const { app, world, reach } = step
    const inUse = walletInUse(step)
    if (!inUse) return
    app.person.pin = inUse.pin
    // Its owner proves the phrase first, or reads that there is none.
    const accounts = await app.getKeychainAccounts()
    const password = await app.getPassword(inUse.address)
    await accounts.readPhrase(inUse.address, password)
    const action = app.clearStoredAccount(inUse.address)
    app.store.dispatch(action)
    await app.run(app.clearStoredAccountSaga, action)
    if (!app.store.getState().alert?.underlyingError) {
      reach({ wallets: world.wallets.filter((wallet) => wallet !== inUse) })
    }
  },

  async receiveClaimLink({ app, world, random, reach }: Step) {
    const url = `https://links.example/${random(5)}`
    await app.keepClaimLink({ url, isSecureOrigin: true })
    reach({ claimLinks: [...new Set([...world.claimLinks, url])] })
  },

  async claim({ app, world: { claimLinks }, reach }: Step) {
    await app.run(app.claimWaitingLinks, async (url) => {
      const links = claimLinks.slice(claimLinks.indexOf(url))
      reach({ claimLinks: links })
      reach({ claimLinks: links.slice(1) })
    })
    reach({ claimLinks: [] })
  },
}

async function beginAnew({ app, pin }: Step) {
  app.person.pin = pin
  app.store.dispatch(app.acceptTerms())
  await app.choosePin(pin)
}

async function noteNewWallet({ app, world, reach }: Step, pin: string) {
  const address = app.account()
  if (!address) return
  Object.assign(app.keychain, { beforeAccess: () => {}, fault: () => undefined })
  const accounts = await app.getKeychainAccounts()
  const phrase = await accounts.readPhrase(address, await app.getPassword(address))
  reach({ wallets: withWallet(world.wallets, walletOf(phrase!, pin)) })
}

/** It is that of all wallets that it opens. */
const changePinOf = ({ world, reach }: Step, earlier: string, pin: string) =>
  reach({
    wallets: world.wallets.map((each) => (each.pin === earlier ? { ...each, pin } : each)),
  })

/** All that counts, read without the app's code: no PIN may open less or more than its wallets. */
function contentsOf(items: Map<string, string>) {
  const secrets = [...items].filter(([name]) => /^(account--|mnemonic)/.test(name))
  const open = (password: string) =>
    secrets.flatMap(([, value]) => {
      try {
        return trimLeading0x(aesDecrypt(value, password))
      } catch {
        return []
      }
    })
  const links: { url: string }[] = JSON.parse(items.get('PENDING_JUMPSTART_LINKS') ?? '[]')
  return {
    secrets: PINS.map((pin) => open(items.get('PEPPER') + pin).sort()),
    claimLinks: links.map(({ url }) => url),
  }
}
const contentsFor = ({ wallets, claimLinks }: World) => ({
  secrets: PINS.map((pin) =>
    wallets
      .filter((wallet) => wallet.pin === pin)
      .flatMap(({ key, phrase }) => (phrase ? [key, phrase] : [key]))
      .sort()
  ),
  claimLinks,
})

/** Starts the app once more, and gives which of the worlds its owner finds. */
async function findWorld(disk: Disk, worlds: World[]): Promise<World> {
  const app = await start(disk)
  const address = app.account()
  await app.run(app.checkAccountExistenceSaga)

  const found = contentsOf(app.keychain.items)
  const world =
    worlds.find((each) => JSON.stringify(contentsFor(each)) === JSON.stringify(found)) ?? worlds[0]!
  expect(found).toEqual(contentsFor(world))
  const { wallets } = world
  const names = [...app.keychain.items.keys()].filter((name) => name.startsWith('PASSWORD_HASH'))
  expect(wallets.map((wallet) => passwordHashName(wallet))).toEqual(expect.arrayContaining(names))

  const inUse = wallets.find((wallet) => wallet.address === address)
  expect(address).toBe(inUse?.address ?? null)
  expect(app.person.sees).toBe(wallets.length > 0 && !inUse ? 'Language' : '')
  for (const pin of PINS) {
    if (inUse) {
      expect([pin, await app.checkPin(pin, inUse.address)]).toEqual([pin, pin === inUse.pin])
    } else {
      const opened = await app.findWallet(pin)
      expect([pin, opened && wallets.find((wallet) => wallet.address === opened)?.pin]).toEqual([
        pin,
        wallets.some((wallet) => wallet.pin === pin) ? pin : undefined,
      ])
    }
  }
  if (inUse) {
    const accounts = await app.getKeychainAccounts()
    const password = await app.getPasswordForPin(inUse.pin)
    expect(await accounts.readPhrase(inUse.address, password)).toBe(inUse.phrase)
  }
  return world
}

const passwordHashName = ({ address }: Wallet) => `PASSWORD_HASH-${address.slice(2)}`

const PEPPER = 'ab'.repeat(64)
const keyItem = ({ address, key, pin }: Wallet, year: number) =>
  [
    `account--${year}-01-01T00:00:00.000Z--${address.slice(2)}`,
    aesEncrypt(key, PEPPER + pin),
  ] as const

/** What the app finds when it is first started: nothing, or what earlier versions have left. */
const beginnings: (() => { disk: Disk; world: World })[] = [
  () => ({ disk: { items: new Map() }, world: { wallets: [], claimLinks: [] } }),
  /** One phrase has taken the place of the other, and the hashes are of an earlier kind. */
  () => {
    const first = walletOf(PHRASES[0]!, PINS[0]!)
    const second = walletOf(`${'abandon '.repeat(11)}about`, PINS[1]!)
    const items = new Map([
      ['PEPPER', PEPPER],
      keyItem(first, 2020),
      keyItem(second, 2021),
      ['mnemonic', aesEncrypt(second.phrase!, PEPPER + second.pin)],
      [passwordHashName(first), 'of an earlier kind'],
      [passwordHashName(second), 'of an earlier kind'],
    ])
    return {
      disk: { items },
      world: { wallets: [{ ...first, phrase: null }, second], claimLinks: [] },
    }
  },
]

function randomNumbers(seed: number) {
  let state = seed * 7919
  return (limit: number) => {
    state = (state * 48_271) % 2_147_483_647
    return state % limit
  }
}

beforeEach(() => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => {})
  }
})

const TROUBLES = ['none', 'none', 'refused', 'lost', 'unreported', 'locked'] as const

test.each(seeds)(
  'each wallet opens with its last PIN and shows its own phrase, and a removed one is gone (seed %d)',
  async (seed) => {
    const random = randomNumbers(seed)
    const pick = <T>(list: readonly T[]) => list[random(list.length)]!
    let { disk, world } = beginnings[seed % beginnings.length]!()
    const story: string[] = []
    try {
      for (let count = 0; count < Number(STEPS); count++) {
        const name = pick(Object.keys(operations) as (keyof typeof operations)[])
        const pin = pick(PINS)
        const trouble = pick(TROUBLES)
        const failing = random(30)
        const isKilled = random(3) === 0
        const isSlow = random(2) === 0
        const losesState = random(4) === 0 // as by a new installation on an iPhone
        const losesKeychain = random(20) === 0
        story.push(
          `${name} ${pin} ${trouble} ${failing}${isKilled ? ' killed' : ''}${losesState ? ', state lost' : ''}`
        )
        const app = await start(disk, (keychain) => {
          let changes = 0
          let accesses = 0
          keychain.fault = () => (changes++ === failing ? (trouble as Fault) : undefined)
          keychain.beforeAccess = async () => {
            if (isSlow) for (let turn = random(5); turn > 0; turn--) await null
            accesses++
            if (trouble === 'locked' && accesses > failing * 3 && accesses < failing * 3 + 25) {
              throw new Error('User interaction is not allowed.')
            }
          }
        })
        const worlds = [world]
        const step: Step = {
          app,
          world,
          pin,
          random,
          reach: (change) => {
            step.world = { ...step.world, ...change }
            worlds.unshift(step.world)
          },
        }
        let isCutShort = isKilled
        try {
          await operations[name](step)
          if (trouble === 'none')
            expect(app.store.getState().alert?.underlyingError).toBeUndefined()
        } catch (error) {
          if (trouble === 'none') throw error
          isCutShort = true
        }

        const { history } = app.keychain
        const end = isKilled ? random(history.length + 1) : history.length
        const items = history[end - 1] ?? disk.items
        // The state is written a moment after it has changed.
        const states = app.states.filter(({ at }) => at <= end)
        const state = isKilled ? pick(states) : states.at(-1)!
        disk = { items, state: losesState ? undefined : stored(state.state, app) }
        world = await findWorld(disk, isCutShort ? worlds : worlds.slice(0, 1))
        if (losesKeychain) {
          disk.items = new Map()
          world = { wallets: [], claimLinks: [] }
          story.push('keychain lost')
        }
      }
    } catch (error) {
      throw new Error(`${story.join('\n')}\n${(error as Error).stack}`)
    }
  }
)

function stored(state: Record<string, unknown> | undefined, { neverStored }: App): Disk['state'] {
  if (!state) return undefined
  const slices = Object.entries(state).filter(([name]) => !neverStored.includes(name as never))
  return JSON.parse(JSON.stringify(Object.fromEntries(slices)))
}
