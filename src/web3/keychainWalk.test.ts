// All that people do with wallets, in any order, on keychains that fail, lock or answer late, with an app
// that is killed between any two changes. Beside it stands what must be true then.
import { pbkdf2Sync } from 'node:crypto'
import { isDeepStrictEqual } from 'node:util'
import { runSaga, type Saga } from 'redux-saga'
import { PincodeType } from 'src/account/types'
import { encryptPassphrase, getSecp256K1KeyPair, keyshareBytes } from 'src/keylessBackup/encryption'
import { KeylessBackupFlow, KeylessBackupOrigin } from 'src/keylessBackup/types'
import type { StackParamList } from 'src/navigator/types'
import type { Visit } from 'src/navigator/visits'
import { aesDecrypt, aesEncrypt } from 'src/storage/aes'
import { trimLeading0x } from 'src/web3/address'
import { type Fault, HALF_REMOVED, MemoryKeychain } from 'testing/memoryKeychain'
import { toHex } from 'viem'
import { mnemonicToAccount } from 'viem/accounts'

/** `SEEDS=200 STEPS=40` runs longer, and `FIRST_SEED=7` begins with a seed that has failed. */
const { FIRST_SEED = 1, SEEDS = 4, STEPS = 12 } = process.env
const seeds = Array.from({ length: Number(SEEDS) }, (_, index) => Number(FIRST_SEED) + index)

const PINS = ['112358', '258036', '730461']
const PHRASES = [
  'legal winner thank year wave sausage worth useful legal winner thank yellow',
  'letter advice cage absurd amount doctor acoustic avoid letter advice cage above',
  `${'abandon '.repeat(11)}about`,
]

/** Of the e-mail and the phone number that open the keyless backup. */
const SHARES = ['a1'.repeat(32), 'b2'.repeat(32)] as const
const [torusShare, appShare] = SHARES.map(keyshareBytes) as [Uint8Array, Uint8Array]
const BACKUP_KEY = trimLeading0x(getSecp256K1KeyPair(torusShare, appShare).privateKey)

interface Wallet {
  address: string
  /** Null when an earlier version has lost it. */
  key: string | null
  /** Null when an earlier version has overwritten it. */
  phrase: string | null
  pin: string
}

/** What must be there. */
interface World {
  wallets: Wallet[]
  claimLinks: string[]
  /** The wallet in use, when it came from its keyless backup. */
  backedUp?: string
  /** What an earlier version has left without saying whose it is. It may go with the other wallet. */
  unnamed?: { phrase: string; other: string | null }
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
  'src/keylessBackup/encryption',
  'src/platform/appInfo',
  'src/platform/random',
  'src/web3/keys',
  'viem',
  'viem/accounts',
].map((name) => [name, require(name)] as const)
const backup = { sealed: '' }
const elsewhere = {
  'src/account/api': { lookupPhoneNumbers: async () => [] },
  'src/analytics/AppAnalytics': { AppAnalytics: { track: () => {}, reset: () => {} } },
  'src/app/restartApp': { restartApp: () => {} },
  'src/i18n/translator': { translator: { t: (key: string) => key } },
  'src/import/walletHasBalance': { walletHasBalance: async () => true },
  'src/keylessBackup/api': { getEncryptedMnemonic: async () => backup.sealed },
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
    ...(require('src/keylessBackup/backupSaga') as typeof import('src/keylessBackup/backupSaga')),
    ...(require('src/keylessBackup/slice') as typeof import('src/keylessBackup/slice')),
    ...(require('src/import/actions') as typeof import('src/import/actions')),
    ...(require('src/import/importBackupPhraseSaga') as typeof import('src/import/importBackupPhraseSaga')),
    ...(require('src/pincode/authentication') as typeof import('src/pincode/authentication')),
    ...(require('src/pincode/biometry') as typeof import('src/pincode/biometry')),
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
    ...(require('src/web3/secretChanges') as typeof import('src/web3/secretChanges')),
    ...(require('src/web3/storedPhrases') as typeof import('src/web3/storedPhrases')),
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
    navigationRef: {},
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
  /** Notes what may be true before the next thing is noted. */
  attempt: (change: Partial<World>) => void
}

const walletInUse = ({ app, world }: Step) =>
  world.wallets.find(({ address }) => address === app.account())

/** A wallet that is taken though it is empty raises no question on its screen. */
const noVisit = {} as Visit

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

  async restore(step: Step) {
    const { app } = step
    await restoreBy(step, ({ phrase }) =>
      app.run(app.importBackupPhraseSaga, app.importBackupPhrase(phrase!, true), noVisit)
    )
  },

  async restoreFromBackup(step: Step) {
    const { app } = step
    await restoreBy(step, ({ phrase }) => {
      backup.sealed = encryptPassphrase(torusShare, appShare, phrase!)
      const shares = { jwt: '', keyshare: SHARES[1], phoneNumber: '' }
      const road = {
        keylessBackupFlow: KeylessBackupFlow.Restore,
        origin: KeylessBackupOrigin.Onboarding,
      }
      const action = app.appKeyshareIssued({ ...road, ...shares })
      app.store.dispatch(app.torusKeyshareIssued({ keyshare: SHARES[0] }))
      app.store.dispatch(action)
      return app.run(app.handleAppKeyshareIssued, action)
    })
  },

  /** "There is a wallet on this device". */
  async open(step: Step) {
    const { app, pin } = step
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
    const opened = walletInUse(step)
    if (!opened) return
    const { phrase } = opened
    comeIntoUse(step, phrase ? walletOf(phrase, opened.pin) : opened)
    // The PIN opens its key and no phrase, so the one that has no name is the other's.
    const { unnamed } = step.world
    if (unnamed && !phrase) step.reach({ unnamed: { ...unnamed, other: null } })
  },

  /** Keeps the PIN behind the phone's biometry, or no longer. */
  async useBiometry(step: Step) {
    const { app } = step
    const inUse = walletInUse(step)
    if (!inUse) return
    app.person.pin = inUse.pin
    if (app.store.getState().account.pincodeType === PincodeType.PhoneAuth) {
      await app.removeStoredPin()
      app.store.dispatch(app.setPincodeSuccess(PincodeType.CustomPin))
    } else {
      await app.setPincodeWithBiometry()
      app.store.dispatch(app.setPincodeSuccess(PincodeType.PhoneAuth))
    }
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
    if (app.store.getState().alert?.underlyingError) return
    const left = secretsIn(app.keychain.items).flat()
    const { unnamed } = world
    const wallets = world.wallets
      .filter((wallet) => wallet !== inUse)
      .map((wallet) =>
        unnamed?.other === inUse.address && wallet.phrase === unnamed.phrase
          ? { ...wallet, phrase: left.includes(unnamed.phrase) ? unnamed.phrase : null }
          : wallet
      )
    reach({ wallets, backedUp: undefined })
  },

  async receiveClaimLink({ app, world, random, reach }: Step) {
    const url = `https://links.example/${random(5)}`
    await app.keepClaimLink({ url, isSecureOrigin: true })
    reach({ claimLinks: [...new Set([...world.claimLinks, url])] })
  },

  async claim({ app, world: { claimLinks }, reach, attempt }: Step) {
    await app.run(app.claimWaitingLinks, async (url) => {
      const links = claimLinks.slice(claimLinks.indexOf(url))
      reach({ claimLinks: links })
      attempt({ claimLinks: links.slice(1) })
    })
    reach({ claimLinks: [] })
  },
}

/** Also over a wallet that was made by mistake, whose PIN may change on the way. */
async function restoreBy(step: Step, bringBack: (wallet: Wallet) => Promise<unknown>) {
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
  await bringBack(restored)
  const { alert, keylessBackup } = app.store.getState()
  const { backupStatus } = keylessBackup
  if (app.account() !== restored.address || alert?.underlyingError || backupStatus === 'Failed') {
    return
  }
  comeIntoUse(step, restored, backupStatus === 'Completed')
}

async function beginAnew({ app, pin }: Step) {
  app.person.pin = pin
  app.store.dispatch(app.acceptTerms())
  await app.choosePin(pin)
}

async function noteNewWallet(step: Step, pin: string) {
  const { app } = step
  const address = app.account()
  Object.assign(app.keychain, { beforeAccess: () => {}, fault: () => undefined })
  for (const each of PINS) {
    const opened = await app.walletsOpenedBy(await app.getPasswordForPin(each))
    const made = opened.find((wallet) => wallet.address === address)
    if (made) comeIntoUse(step, walletOf(made.phrase, pin))
  }
}

const comeIntoUse = ({ world, reach }: Step, wallet: Wallet, isBackedUp = false) =>
  reach({
    wallets: withWallet(world.wallets, wallet),
    backedUp: isBackedUp ? wallet.address : undefined,
  })

/** It is that of all wallets that it opens. */
const changePinOf = ({ world, reach }: Step, earlier: string, pin: string) =>
  reach({
    wallets: world.wallets.map((each) => (each.pin === earlier ? { ...each, pin } : each)),
  })

/** What each PIN opens, read without the app's code. */
function secretsIn(items: Map<string, string>): string[][] {
  const secrets = [...items].filter(([name]) => /^(account--|mnemonic|secp256k1)/.test(name))
  return PINS.map((pin) => {
    const opened = secrets.flatMap(([, value]) => {
      try {
        return trimLeading0x(aesDecrypt(value, items.get('PEPPER') + pin))
      } catch {
        return []
      }
    })
    return [...new Set(opened)].sort()
  })
}

/** All that counts: no PIN may open less or more than its wallets. */
function contentsOf(items: Map<string, string>, { wallets, unnamed }: World) {
  const links: { url: string }[] = JSON.parse(items.get('PENDING_JUMPSTART_LINKS') ?? '[]')
  // As long as its wallet is here, an earlier PIN may open a phrase that may be another's.
  const owner = wallets.find(({ phrase }) => phrase === unnamed?.phrase)
  const secrets = secretsIn(items).map((opened, index) =>
    opened.filter((secret) => secret !== owner?.phrase || owner.pin === PINS[index])
  )
  return { secrets, claimLinks: links.map(({ url }) => url) }
}
const contentsFor = ({ wallets, claimLinks, backedUp }: World) => ({
  secrets: PINS.map((pin) =>
    wallets
      .filter((wallet) => wallet.pin === pin)
      .flatMap(({ address, key, phrase }) => [key, phrase, address === backedUp && BACKUP_KEY])
      .filter(Boolean)
      .sort()
  ),
  claimLinks,
})

/** Starts the app once more, and gives which of the worlds its owner finds. */
async function findWorld(disk: Disk, possible: { world: World }[]): Promise<World> {
  const app = await start(disk)
  const address = app.account()
  await app.run(app.checkAccountExistenceSaga)

  const { items } = app.keychain
  const worlds = possible.map((each) => each.world)
  const world =
    worlds.find((each) => isDeepStrictEqual(contentsOf(items, each), contentsFor(each))) ??
    worlds[0]!
  expect(contentsOf(items, world)).toEqual(contentsFor(world))
  const { wallets } = world
  const names = [...items.keys()].filter((name) => name.startsWith('PASSWORD_HASH'))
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
    app.person.pin = inUse.pin
    expect(await app.getPincode()).toBe(inUse.pin)
  }
  return world
}

const passwordHashName = ({ address }: Wallet) => `PASSWORD_HASH-${address.slice(2)}`

const PEPPER = 'ab'.repeat(64)
const keyItem = ({ address, key, pin }: Wallet, year: number) =>
  [
    `account--${year}-01-01T00:00:00.000Z--${address.slice(2)}`,
    aesEncrypt(key!, PEPPER + pin),
  ] as const

const noWorld: World = { wallets: [], claimLinks: [] }

interface Game {
  disk: Disk
  world: World
}

/** What the app finds when it is first started: nothing, or what earlier versions have left. */
const beginnings = {
  nothing: (): Game => ({ disk: { items: new Map() }, world: noWorld }),
  /** One phrase has taken the place of the other, and the hashes are of an earlier kind. */
  onePhraseForTwo: (): Game => {
    const first = walletOf(PHRASES[0]!, PINS[0]!)
    const second = walletOf(PHRASES[2]!, PINS[1]!)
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
      world: {
        wallets: [{ ...first, phrase: null }, second],
        claimLinks: [],
        unnamed: { phrase: second.phrase!, other: first.address },
      },
    }
  },
  /** A key is gone: the app ended while it was being replaced. */
  phraseAlone: (): Game => {
    const wallet = walletOf(PHRASES[0]!, PINS[0]!)
    const items = new Map([
      ['PEPPER', PEPPER],
      ['mnemonic', aesEncrypt(wallet.phrase!, PEPPER + wallet.pin)],
      [passwordHashName(wallet), 'of an earlier kind'],
    ])
    return { disk: { items }, world: { ...noWorld, wallets: [{ ...wallet, key: null }] } }
  },
}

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

/** One run of the app, in which its owner does one thing. */
interface Run extends Pick<Step, 'pin' | 'random'> {
  name: keyof typeof operations
  trouble?: (typeof TROUBLES)[number]
  /** Which change of the keychain the trouble meets. */
  failing?: number
  isKilled?: boolean
  isSlow?: boolean
  /** As by a new installation on an iPhone. */
  losesState?: boolean
}

/** Gives what the run leaves on the disk, and what the next start finds there. */
async function play({ disk, world }: Game, run: Run): Promise<Game> {
  const { name, pin, random, trouble = 'none', failing = 0, isKilled, isSlow, losesState } = run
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
  /** What is true, and how many changes of the keychain came before that was known. */
  let worlds = [{ at: 0, world }]
  const step: Step = {
    app,
    world,
    pin,
    random,
    reach: (change) => {
      step.world = { ...step.world, ...change }
      worlds = worlds.filter(({ at }) => at !== Infinity)
      worlds.push({ at: app.keychain.history.length, world: step.world })
    },
    attempt: (change) => void worlds.push({ at: Infinity, world: { ...step.world, ...change } }),
  }
  try {
    await operations[name](step)
    if (trouble === 'none') expect(app.store.getState().alert?.underlyingError).toBeUndefined()
  } catch (error) {
    if (trouble === 'none') throw error
  }

  const { history } = app.keychain
  const end = isKilled ? random(history.length + 1) : history.length
  // The state is written a moment after it has changed.
  const states = app.states.filter(({ at }) => at <= end)
  const { state } = isKilled ? states[random(states.length)]! : states.at(-1)!
  const left: Disk = {
    items: history[end - 1] ?? disk.items,
    state: losesState ? undefined : stored(state, app),
  }
  // A change that was cut short is made or not, and all before it are.
  const last = worlds.findLast(({ at }) => at <= end)
  const next = worlds.find(({ at }) => at > end)
  const possible = worlds.filter((each) => each === last || each.at === next?.at)
  return { disk: left, world: await findWorld(left, possible) }
}

test.each(seeds)(
  'each wallet opens with its last PIN and shows its own phrase, and a removed one is gone (seed %d)',
  async (seed) => {
    const random = randomNumbers(seed)
    const pick = <T>(list: readonly T[]) => list[random(list.length)]!
    let game = pick(Object.values(beginnings))()
    const story: string[] = []
    try {
      for (let count = 0; count < Number(STEPS); count++) {
        const run: Run = {
          name: pick(Object.keys(operations) as (keyof typeof operations)[]),
          pin: pick(PINS),
          random,
          trouble: pick(TROUBLES),
          failing: random(30),
          isKilled: random(3) === 0,
          isSlow: random(2) === 0,
          losesState: random(4) === 0,
        }
        story.push(JSON.stringify(run))
        game = await play(game, run)
        if (random(20) === 0) {
          story.push('keychain lost')
          game = { disk: { ...game.disk, items: new Map() }, world: noWorld }
        }
        const spoiled = pick([...game.disk.items.keys(), ''])
        if (/^(PASSWORD_HASH|SIGNED|WALLET)/.test(spoiled) && !game.world.unnamed) {
          story.push(`${spoiled} cannot be read`)
          game.disk.items = new Map(game.disk.items).set(spoiled, HALF_REMOVED)
        }
      }
    } catch (error) {
      throw new Error(`${story.join('\n')}\n${(error as Error).stack}`)
    }
  }
)

describe('of what an earlier version has left', () => {
  const lastOf = (limit: number) => limit - 1

  test('a phrase alone brings back its wallet', async () => {
    const { world } = await play(beginnings.phraseAlone(), {
      name: 'open',
      pin: PINS[0]!,
      random: lastOf,
    })
    expect(world.wallets).toEqual([walletOf(PHRASES[0]!, PINS[0]!)])
  })

  test('a phrase without a name goes with its wallet, also when that was restored under another PIN', async () => {
    const run = { pin: PINS[2]!, random: lastOf }
    const restored = await play(beginnings.onePhraseForTwo(), { ...run, name: 'restore' })
    const { disk, world } = await play(restored, { ...run, name: 'remove' })
    expect(world.wallets).toHaveLength(1)
    expect(secretsIn(disk.items).flat()).toEqual([world.wallets[0]!.key])
  })
})

function stored(state: Record<string, unknown> | undefined, { neverStored }: App): Disk['state'] {
  if (!state) return undefined
  const slices = Object.entries(state).filter(([name]) => !neverStored.includes(name as never))
  return JSON.parse(JSON.stringify(Object.fromEntries(slices)))
}
