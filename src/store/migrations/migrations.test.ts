/*
 * Checks that stored states of old versions arrive in the current shape. Whole states from three
 * ages go through the real chain of steps and are compared with what should come out. Single steps
 * then run alone on one small slice, for effects that a later step would hide. At the end the same
 * whole states pass through the persistence layer into a real store, where the selectors of all
 * features are tried on them, with a start from a stored null as the measure.
 */
import { readdirSync } from 'node:fs'
import { configureStore, freeze } from '@reduxjs/toolkit'
import { neverStored } from 'src/root/reducersList'
import { rootReducer } from 'src/root/rootReducer'
import {
  createMigrate,
  type PersistedState,
  STATE_VERSION,
} from 'src/store/migrations/createMigrate'
import { migrations } from 'src/store/migrations/migrations'
import { earlyState, FRIEND, middleState, recentState } from 'src/store/migrations/testStates'
import { persist, withRehydration } from 'src/store/persistence'
import { NetworkId } from 'src/web3/networks'

const ADDRESS = '0x00000000000000000000000000000000000000a1'
/**
 * The steps are handed over as a table and not as a loader, so an error seen here comes from a
 * step or from the choice of steps, never from loading them.
 */
const migrate = createMigrate(migrations)
/**
 * The state is frozen through all its depths, so a step that changes its input in place throws
 * instead of passing unnoticed. The result is undefined only when there is no state at all, which
 * no caller here passes in.
 */
const upToDate = async (state: PersistedState) =>
  (await migrate(freeze(state, true), STATE_VERSION))!

// The keys must be 0 to 235 without a gap. Migrating itself checks only that the last step is
// there: with step 100 missing, it would go from 99 to 101 without a word, and the state would
// keep an old shape.
test('every version has its step', () => {
  expect(Object.keys(migrations).map(Number)).toEqual([...Array(STATE_VERSION + 1).keys()])
})

test('a state from before the versions goes through every step', async () => {
  const early = earlyState(ADDRESS)
  // These two fields must be gone at the end. The rest of the account is expected to come through
  // as it was, with the fields below added or overwritten.
  const { pincodeSet, incomingPaymentRequests, ...account } = early.account
  // A state without a stored version counts as version -1, so steps 0 to 235 all run. The strict
  // comparison also fails for a key that is present but undefined. Such a key would hide the
  // slice's initial value when the state is taken over, so it must not pass for a missing one.
  expect(await upToDate(early)).toStrictEqual({
    app: {
      loggedIn: true,
      analyticsEnabled: false,
      requirePinOnAppOpen: true,
      activeScreen: 'Main',
      celoNews: {},
      coinbasePayEnabled: false,
      fiatConnectCashInEnabled: false,
      fiatConnectCashOutEnabled: false,
      hideBalances: false,
      inAppReviewLastInteractionTimestamp: null,
      maxSwapSlippagePercentage: 2,
      multichainBetaStatus: 'NotSeen',
      networkTimeoutSeconds: 30,
      pendingDeepLinks: [],
      pushNotificationRequestedUnixTime: 1692878055000,
      sentryNetworkErrors: ['network request failed', 'The network connection was lost'],
      sentryTracesSampleRate: 0.2,
      showNotificationSpotlight: true,
      showSwapMenuInDrawerMenu: false,
      supportedBiometryType: null,
      walletConnectV2Enabled: true,
    },
    i18n: {
      language: 'es-419',
      allowOtaTranslations: false,
      otaTranslationsLastUpdate: 0,
      otaTranslationsAppVersion: '0',
      otaTranslationsLanguage: '',
    },
    account: {
      ...account,
      celoEducationCompleted: true,
      cloudBackupCompleted: false,
      hasMigratedToNewBip39: false,
      recoveryPhraseInOnboardingStatus: 'NotStarted',
    },
    web3: { account: ADDRESS },
    identity: {
      e164NumberToAddress: { '+525511111111': [FRIEND] },
      addressToDisplayName: { [FRIEND]: { name: 'Bea', imageUrl: null } },
      hasSeenVerificationNux: true,
      addressToVerificationStatus: {},
      lastSavedContactsHash: null,
      shouldRefreshStoredPasswordHash: true,
    },
    localCurrency: {
      preferredCurrencyCode: 'EUR',
      fetchedCurrencyCode: 'EUR',
      usdToLocalRate: '0.9',
    },
    home: {
      loading: false,
      notifications: {},
      cleverTapInboxMessages: [],
      hasVisitedHome: true,
      nftCelebration: null,
    },
    send: {
      isSending: false,
      recentRecipients: [{ name: 'Bea', address: FRIEND }],
      recentPayments: [],
      inviteRewardsVersion: 'none',
      encryptedComment: null,
      isEncryptingComment: false,
    },
    recipients: { appRecipientCache: {}, coinbasePaySenders: [] },
    transactions: { standbyTransactions: [], transactionsByNetworkId: {}, feedFirstPage: [] },
    tokens: { tokenBalances: {} },
    priceHistory: {},
    networkInfo: { userLocationData: { countryCodeAlpha2: null, region: null, ipAddress: null } },
    fiatExchanges: {},
    fiatConnect: {
      quotes: [],
      quotesLoading: false,
      quotesError: null,
      transfer: null,
      providers: null,
      cachedFiatAccountUses: [],
      cachedQuoteParams: {},
      cachedTransfers: {},
      attemptReturnUserFlowLoading: false,
      selectFiatConnectQuoteLoading: false,
      sendingFiatAccountStatus: 'NotSending',
      kycTryAgainLoading: false,
      schemaCountryOverrides: {},
      personaInProgress: false,
    },
    walletConnect: { sessions: [], pendingActions: [], pendingSessions: [] },
    dapps: {
      dappsWebViewEnabled: false,
      activeDapp: null,
      maxNumRecentDapps: 0,
      dappListApiUrl: null,
      dappsList: [],
      dappsListLoading: false,
      dappsListError: null,
      dappsCategories: [],
      recentDappIds: [],
      favoriteDappIds: [],
    },
    swap: { currentSwap: null, lastSwapped: [] },
    positions: {
      positions: [],
      earnPositionIds: [],
      shortcuts: [],
      shortcutsStatus: 'idle',
      previewApiUrl: null,
    },
    nfts: { nfts: [], nftsLoading: false, nftsError: null },
    jumpstart: {
      claimStatus: 'idle',
      depositStatus: 'idle',
      reclaimStatus: 'idle',
      introHasBeenSeen: false,
    },
    points: {
      pointsConfig: { activitiesById: {} },
      pointsConfigStatus: 'idle',
      pendingPointsEvents: [],
      pointsHistory: [],
      introHasBeenDismissed: false,
      trackOnceActivities: { 'create-wallet': false },
    },
    earn: { depositStatus: 'idle', withdrawStatus: 'idle', poolInfoFetchStatus: 'idle' },
  })
})

test('a state from the middle keeps what the user gathered, in the new shapes', async () => {
  const state = await upToDate(middleState(ADDRESS))
  // The version is still 98 because the steps don't touch it: migrating picks steps 99 to 235 by
  // it and leaves the number alone. This comparison looks at the named values only and lets others
  // pass.
  expect(state).toMatchObject({
    _persist: { version: 98 },
    app: { activeScreen: 'Main' },
    account: { dismissedGetVerified: false, celoEducationCompleted: false },
    home: { notifications: { welcome: { dismissed: true } } },
    localCurrency: { usdToLocalRate: '0.9' },
    recipients: { appRecipientCache: { [FRIEND]: { name: 'Bea' } } },
    dapps: {
      dappsList: [{ id: 'market', categories: ['spend'] }],
      recentDappIds: ['market', 'lend'],
      favoriteDappIds: ['lend'],
    },
    fiatConnect: {
      cachedFiatAccountUses: [{ cryptoType: 'CELO' }, { cryptoType: 'cUSD' }],
      cachedQuoteParams: {
        bank: {
          Personal: { cryptoType: 'CELO', cryptoAmount: '5' },
          Other: { cryptoType: 'cEUR' },
        },
      },
    },
    swap: { priceImpactWarningThreshold: 4 },
  })
  // These slices are compared whole, since the looser comparison above would not notice a key that
  // should have been dropped.
  expect(state.walletConnect).toEqual({
    sessions: [{ topic: 'a' }],
    pendingActions: [],
    pendingSessions: [],
  })
  expect(state.tokens).toEqual({ tokenBalances: {} })
  expect(state.web3).toEqual({ account: ADDRESS })
})

test('a recent state keeps its money and payments, and loses the retired slices', async () => {
  // The four slices taken out here are the retired ones; what is left serves as the expectation
  // for the migrated state.
  const { exchange, brimvale, escrow, fees, ...recent } = recentState(ADDRESS)
  const { knownFeedTransactions, ...transactions } = recent.transactions
  const state = await upToDate(recentState(ADDRESS))
  // The order counts as well. A step that writes to an existing slice leaves its key in place, and
  // one that makes a slice puts the key last, so the three new slices follow the old ones in the
  // order in which they were made.
  expect(Object.keys(state)).toEqual([...Object.keys(recent), 'jumpstart', 'points', 'earn'])
  expect(state.tokens).toEqual(recent.tokens)
  // One field is dropped, one is added as an empty list, and the payments between them must be the
  // same as before.
  expect(state.transactions).toEqual({ ...transactions, feedFirstPage: [] })
  expect(state.app).toMatchObject({ hideBalances: true, multichainBetaStatus: 'OptedIn' })
  expect(state.positions).toEqual({
    positions: [],
    earnPositionIds: [],
    shortcuts: [{ id: 'claim', category: 'claim', networkIds: ['celo-mainnet'] }],
  })
})

/**
 * Fragments that the rows below spread into their entries or use as whole entries, so that a row
 * shows little besides what its step changes.
 */
const main = { networkId: 'celo-mainnet' }
const testnet = { networkId: 'celo-alfajores' }
const [aaveV3, aave] = [{ providerId: 'aave-v3' }, { providerId: 'aave' }]

// Mostly what a later step wipes out, so that no whole state shows it.
test.each<[step: number, slice: string, before: object, after: object]>([
  [8, 'fiatExchanges', { lastUsedProvider: { name: 'MOONPAY' } }, { lastUsedProvider: 'Moonpay' }],
  [8, 'fiatExchanges', { lastUsedProvider: { name: 'Other' } }, { lastUsedProvider: null }],
  [8, 'fiatExchanges', { lastUsedProvider: { name: '' } }, { lastUsedProvider: { name: '' } }],
  [9, 'account', { dailyLimitCusd: 500 }, { dailyLimitCusd: 1000 }],
  [9, 'account', { dailyLimitCusd: 2000 }, { dailyLimitCusd: 2000 }],
  [18, 'walletConnect', { pairings: [], sessions: [1] }, { v2: { sessions: [1] } }],
  [19, 'walletConnect', { v2: { sessions: null } }, { v2: { sessions: null } }],
  [19, 'walletConnect', { v2: { actions: [] } }, {}],
  [29, 'web3', { fornoMode: false }, { fornoMode: true, hadFornoDisabled: true }],
  [29, 'web3', {}, { fornoMode: true, hadFornoDisabled: false }],
  [
    59,
    'transactions',
    { transactions: [{}, { hash: 'a' }, {}] },
    { transactions: [{ hash: 'a' }] },
  ],
  [
    131,
    'dapps',
    { dappsList: [{ categories: null }], activeDapp: { categoryId: 'a', categories: null } },
    { dappsList: [{ categories: null }], activeDapp: { categoryId: 'a', categories: ['a'] } },
  ],
  [
    145,
    'transactions',
    { standbyTransactions: [{}], transactions: [{ __typename: 'NftTransferV2' }, {}] },
    {
      standbyTransactions: [{ network: 'celo' }],
      transactions: [
        { __typename: 'NftTransferV3', network: 'celo' },
        { __typename: 'TokenExchangeV3', network: 'celo' },
      ],
    },
  ],
  [
    147,
    'transactions',
    { standbyTransactions: [{ network: 'celo' }], transactions: [{ network: 'other', ...main }] },
    { standbyTransactions: [testnet], transactions: [{}] },
  ],
  [149, 'app', { activeScreen: 'TabWallet' }, { activeScreen: 'TabWallet' }],
  [
    161,
    'transactions',
    {
      standbyTransactions: [
        { status: 'Pending', hash: 'a', value: '1', tokenId: 't', comment: 'hi' },
      ],
      transactions: [{}],
    },
    {
      standbyTransactions: [
        {
          status: 'Pending',
          __typename: 'TokenTransferV3',
          transactionHash: 'a',
          amount: { value: '1', tokenId: 't' },
          metadata: { comment: 'hi' },
        },
      ],
      transactions: [{ status: 'Complete' }],
    },
  ],
  [
    162,
    'transactions',
    { standbyTransactions: [{ status: 'Complete' }, { status: 'Failed' }] },
    { standbyTransactions: [{ status: 'Failed' }] },
  ],
  [
    165,
    'transactions',
    { transactions: [{ hash: 'a' }, main, testnet] },
    {
      transactionsByNetworkId: {
        'celo-alfajores': [{ hash: 'a' }, testnet],
        'celo-mainnet': [main],
      },
    },
  ],
  [
    175,
    'tokens',
    { tokenBalances: { a: { isCoreToken: null }, b: { isFeeCurrency: true } } },
    {
      tokenBalances: {
        a: { isFeeCurrency: null, canTransferWithComment: null },
        b: { isFeeCurrency: true },
      },
    },
  ],
  [177, 'swap', { priceImpactWarningThreshold: null }, { priceImpactWarningThreshold: null }],
  [190, 'localCurrency', { preferredCurrencyCode: 'MYS' }, { preferredCurrencyCode: 'MYR' }],
  [
    204,
    'positions',
    {
      shortcuts: [{ networks: ['celo', 'alfajores'] }, { networks: ['celo'], networkIds: [] }, {}],
      positions: [
        { network: 'alfajores', tokens: [{ tokens: [{ network: 'celo', ...testnet }] }] },
      ],
    },
    {
      shortcuts: [
        { networkIds: ['celo-mainnet', 'celo-alfajores'] },
        { networkIds: [] },
        { networkIds: ['celo-mainnet'] },
      ],
      positions: [{ ...testnet, tokens: [{ ...main, tokens: [testnet] }] }],
    },
  ],
  [
    229,
    'transactions',
    {
      transactionsByNetworkId: { 'arbitrum-one': [aaveV3], 'op-mainnet': [aaveV3] },
      standbyTransactions: [aaveV3],
    },
    {
      transactionsByNetworkId: { 'arbitrum-one': [aave], 'op-mainnet': [aaveV3] },
      standbyTransactions: [aave],
    },
  ],
])('step %i on %s %j', (step, slice, before, after) => {
  // The step is called directly, on a state that holds this one slice, so no other step can cover
  // up its result. Step 162, for example, gets a completed and a failed standby transaction and
  // must leave the failed one. The strict comparison also shows a slice that the step added, or a
  // key left behind as undefined.
  expect(migrations[step]!(freeze({ [slice]: before }, true))).toStrictEqual({ [slice]: after })
})

test.each([
  ['a slice', { goldToken: undefined }],
  ['a list', { send: {} }],
])('a state that lacks %s which a step reads is not guessed at', async (_, lack) => {
  // The lacking part replaces the whole slice of a state that is otherwise good. A step then reads
  // from undefined and throws a TypeError, which migrating logs and passes on. A step that filled
  // the gap with a default would make this fail, and the user's data could be lost without anyone
  // noticing.
  await expect(upToDate({ ...middleState(ADDRESS), ...lack })).rejects.toThrow(TypeError)
})

/** Those of every feature, also of features that come later. */
const selectors = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((path) => path.endsWith('selectors.ts'))
  .flatMap((path) => Object.entries<(...args: unknown[]) => unknown>(require(`src/${path}`)))

/**
 * Starts a store from a stored state as the app would, but with a storage in memory. It returns
 * the state taken over, the names of the selectors that threw on it, and whether the storage was
 * told to set the stored state aside.
 */
async function open(stored: PersistedState | null) {
  const store = configureStore({ reducer: withRehydration(rootReducer) })
  const storage = {
    read: async () => JSON.stringify(stored),
    write: async () => {},
    setAside: jest.fn(),
  }
  const persistor = persist(store, { version: STATE_VERSION, storage, neverStored, migrate })
  // The state is read only after the persistor has first called its subscriber; before that the
  // store would still hold its initial values.
  await new Promise<void>((resolve) => persistor.subscribe(resolve))
  const state = store.getState()
  // Some take other arguments and fail on any state.
  const failing = selectors.flatMap(([name, select]) => {
    try {
      // The second argument serves selectors that take a list of networks; the others ignore it.
      // Only throwing counts here, not what a selector returns.
      select(state, Object.values(NetworkId))
      return []
    } catch {
      return [name]
    }
  })
  // A change after the start gives the persistor something to store, and the flush waits for it.
  // The calls to set the state aside are counted after that, so one made as late as this is still
  // seen.
  store.dispatch({ type: 'i18n/setLanguage', payload: 'en-US' })
  await persistor.flush()
  return { state, failing, wasSetAside: storage.setAside.mock.calls.length > 0 }
}

test.each([earlyState, middleState, recentState])(
  'the app takes over all of %p, and its selectors can read it',
  async (oldState) => {
    const { state, failing, wasSetAside } = await open(oldState(ADDRESS))
    expect(state).toMatchObject({
      web3: { account: ADDRESS },
      app: { locked: true, analyticsEnabled: false },
      i18n: { language: 'es-419' },
      localCurrency: { preferredCurrencyCode: 'EUR' },
    })
    // Without this check, a state that was put away and replaced by initial values would show up
    // only in the few values compared above.
    expect(wasSetAside).toBe(false)
    // Selectors that need other arguments throw on any state, so an empty list can't be expected.
    // The names must equal those from a start with a stored null, in the same order. One more name
    // means that a selector can't read the migrated state.
    expect(failing).toEqual((await open(null)).failing)
  }
)
