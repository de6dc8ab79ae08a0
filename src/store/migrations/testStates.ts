/** For the tests: Ana's wallet as three earlier versions stored it. */

export const FRIEND = '0x00000000000000000000000000000000000000f1'
/**
 * The middle state keys its token balances by this bare address, while the recent one keys them by
 * `tokenId`, which puts the network in front of it.
 */
const CUSD = '0x874069fa1eb16d44d622f2e0ca25eea172369bc1'

/**
 * Spread into the account slice of all three states, each of which adds fields of its own, such as
 * `pincodeSet` in the early one. It holds plain values only, so changing one state's account
 * leaves the others as they were.
 */
const account = {
  name: 'Ana',
  e164PhoneNumber: '+525512345678',
  defaultCountryCode: '+52',
  pincodeType: 'CustomPin',
  acceptedTerms: true,
  backupCompleted: true,
}
const app = { loggedIn: true, analyticsEnabled: false, requirePinOnAppOpen: true }
/**
 * The early state spreads this into `app`, so the language sits at `app.language` there. The other
 * two have it as a slice of its own, and both hold this very object, not a copy.
 */
const i18n = { language: 'es-419' }
/**
 * One entry has an address and no number, the other a number and no address, so code that reads
 * them can't count on either. The early and the middle state share this one list, and a test that
 * changes it in place changes it for both.
 */
const recentRecipients = [
  { name: 'Bea', address: FRIEND },
  { name: 'Cleo', e164PhoneNumber: '+525587654321' },
]

/** From before the state had a version. */
export const earlyState = (address: string) => ({
  app: { ...app, ...i18n, numberVerified: true, loading: false, lockWithPinEnabled: true },
  account: { ...account, pincodeSet: true, incomingPaymentRequests: [{ amount: '1' }] },
  web3: { account: address, commentKey: '0xc0ffee', fornoMode: false, latestBlockNumber: 7 },
  identity: {
    e164NumberToAddress: { '+525511111111': FRIEND },
    addressToDisplayName: { [FRIEND]: 'Bea' },
    e164NumberToSalt: { '+525511111111': 'salt' },
    hasSeenVerificationNux: true,
    attestationCodes: [],
    startedVerification: false,
  },
  localCurrency: { preferredCurrencyCode: 'EUR', fetchedCurrencyCode: 'EUR', exchangeRate: '0.9' },
  home: { loading: false, notifications: [] },
  send: { isSending: false, recentRecipients, recipientCache: {} },
  transactions: { standbyTransactions: [{ id: 'old', value: '1' }], recentTxRecipientsCache: {} },
  invite: { invitees: { [FRIEND]: '+525511111111' } },
  goldToken: { balance: '2', educationCompleted: true },
  stableToken: { balance: '10' },
  exchange: { exchangeRatePair: null },
  escrow: { suggestedFee: null },
  fees: { estimates: {} },
  geth: { connected: true },
  medianator: {},
})

/**
 * Version 98, with the address at `web3.account` as in the other two. Some entries differ on
 * purpose-relevant points: `lend` is a recent and a favourite dapp but missing from `dappsList`,
 * and of the two cached quotes only `Personal` has a `cryptoAmount`. WalletConnect sessions lie
 * under `v1` and `v2` side by side, where the recent state has a single list directly in the
 * slice.
 */
export const middleState = (address: string) => ({
  _persist: { version: 98 },
  app: { ...app, numberVerified: true, activeScreen: 'WalletHome', celoNews: { enabled: true } },
  i18n,
  account: { ...account, dismissedGetVerified: true, pictureUri: 'file://ana.png' },
  web3: { account: address, mtwAddress: FRIEND, dataEncryptionKey: '0xc0ffee' },
  identity: { hasSeenVerificationNux: true, numCompleteAttestations: 3 },
  localCurrency: { preferredCurrencyCode: 'EUR', exchangeRates: { cUSD: '0.9', cEUR: '1' } },
  home: { notifications: { welcome: { dismissed: true } } },
  send: { recentRecipients, inviteRewardsEnabled: true },
  recipients: { zentavoRecipientCache: { [FRIEND]: recentRecipients[0] } },
  transactions: { standbyTransactions: [], transactions: [{ __typename: 'TokenTransferV2' }] },
  tokens: { tokenBalances: { [CUSD]: { address: CUSD, balance: '10', usdPrice: '1' } } },
  dapps: {
    activeDapp: null,
    dappsList: [{ id: 'market', categoryId: 'spend' }],
    recentDapps: [{ id: 'market' }, { id: 'lend' }],
    favoriteDapps: [{ id: 'lend' }],
    dappFavoritesEnabled: true,
  },
  fiatConnect: {
    cachedFiatAccountUses: [{ cryptoType: 'cGLD' }, { cryptoType: 'cUSD' }],
    cachedQuoteParams: {
      bank: { Personal: { cryptoType: 'cGLD', cryptoAmount: '5' }, Other: { cryptoType: 'cEUR' } },
    },
  },
  walletConnect: {
    v1: { sessions: [{ peerId: 'old' }] },
    v2: { sessions: [{ topic: 'a' }], pendingActions: [], pendingSessions: [{ id: 1 }] },
  },
  swap: {
    swapState: 'quote',
    swapInfo: null,
    swapUserInput: null,
    priceImpactWarningThreshold: 0.04,
  },
  goldToken: { educationCompleted: false },
  stableToken: { balances: { cUSD: '10' } },
  verify: { retries: 0 },
  paymentRequest: { incomingPaymentRequests: [] },
  exchange: { history: {} },
  brimvale: { availableRewards: [] },
  escrow: { sentEscrowedPayments: [] },
  fees: { estimates: {} },
})

/**
 * Serves both as the key of the balance and as the `tokenId` inside it and inside the payment's
 * amount, so a lookup from a payment finds its token.
 */
const tokenId = `celo-alfajores:${CUSD}`
/**
 * What the two transactions of the recent state have in common; each adds its own hash and status.
 * The amount of a sent payment is negative, here '-1'. Both copies share the same `amount` and
 * `metadata` objects.
 */
const payment = {
  type: 'SENT',
  networkId: 'celo-alfajores',
  address: FRIEND,
  timestamp: 1712000000000,
  amount: { value: '-1', tokenId },
  metadata: {},
}

/**
 * Version 200. The completed payment '0x01' is listed under its network and in
 * `knownFeedTransactions`, while the failed '0x02' is still among the standby ones and not known
 * to the feed. `zentavoRecipientCache` is null here, though the middle state has a record in its
 * place.
 */
export const recentState = (address: string) => ({
  _persist: { version: 200 },
  app: { ...app, hideHomeBalances: true, multichainBetaStatus: 'OptedIn', minVersion: '1.0.0' },
  i18n,
  account: { ...account, dismissedKeepBrimvaling: true },
  web3: { account: address, isDekRegistered: true },
  identity: { hasSeenVerificationNux: true, walletToAccountAddress: {} },
  localCurrency: {
    preferredCurrencyCode: 'EUR',
    fetchedCurrencyCode: 'EUR',
    usdToLocalRate: '0.9',
  },
  home: { hasVisitedHome: true, notifications: {} },
  recipients: { zentavoRecipientCache: null },
  transactions: {
    standbyTransactions: [
      { ...payment, context: { id: '1' }, transactionHash: '0x02', status: 'Failed' },
    ],
    transactionsByNetworkId: {
      'celo-alfajores': [
        { ...payment, transactionHash: '0x01', status: 'Complete', block: '1', fees: [] },
      ],
    },
    knownFeedTransactions: { '0x01': true },
  },
  tokens: {
    tokenBalances: {
      [tokenId]: {
        tokenId,
        address: CUSD,
        networkId: 'celo-alfajores',
        name: 'Celo Dollar',
        symbol: 'cUSD',
        decimals: 18,
        balance: '10',
        priceUsd: '1',
        isFeeCurrency: true,
      },
    },
  },
  positions: {
    positions: [{ type: 'contract-position', network: 'celo', tokens: [{ network: 'celo' }] }],
    shortcuts: [{ id: 'claim', category: 'claim', networks: ['celo'] }],
  },
  walletConnect: { sessions: [{ topic: 'a' }], pendingSessions: [{ id: 1 }] },
  exchange: { history: {} },
  brimvale: { availableRewards: [] },
  escrow: { sentEscrowedPayments: [] },
  fees: { estimates: {} },
})
