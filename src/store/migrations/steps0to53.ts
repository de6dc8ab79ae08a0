/*
 * Brings a stored state from step 0 up to step 53, one small edit at a time. The record maps a
 * step's number to a function that takes the whole state and gives back the next one, and
 * migrations.ts spreads it together with the two later ranges. The helpers from edits take a slice
 * name and, for many steps, a fixed patch or a function of that slice and the full state. Later
 * steps count on what earlier ones wrote: step 13 puts the verification flag in verify, and step
 * 15 fetches it from there. Where data changes slices, the copy comes before the drop.
 */
import { FinclusiveKycStatus } from 'src/account/types'
import { DEFAULT_SENTRY_NETWORK_ERRORS, DEFAULT_SENTRY_TRACES_SAMPLE_RATE } from 'src/config'
import type { Migration, Migrations } from 'src/store/migrations/createMigrate'
import {
  defined,
  drop,
  dropSlices,
  inOrder,
  mapValues,
  move,
  replace,
  set,
  unchanged,
  without,
} from 'src/store/migrations/edits'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'

/**
 * Step 12 writes a copy of history into the exchange slice, so a changed value here changes what
 * that step stores. The copy is shallow: both empty lists are still the arrays of this constant
 * and must not be changed in place.
 */
export const exchangeInitialState = {
  history: {
    celoGoldExchangeRates: [],
    aggregatedExchangeRates: [],
    granularity: 60,
    range: 30 * ONE_DAY_IN_MILLIS,
    lastTimeUpdated: 0,
  },
}

/** What `identity` held of a phone number's verification by attestations. */
export const attestationKeys = [
  'attestationCodes',
  'acceptedAttestationCodes',
  'attestationInputStatus',
  'numCompleteAttestations',
  'verificationStatus',
  'lastRevealAttempt',
]

/**
 * The spelling here is what gets stored. Step 8 compares without regard to case but writes the
 * entry from this list, so a stored "RAMP" comes out as "Ramp".
 */
const providerNames = ['Moonpay', 'Ramp', 'Simplex', 'Transak', 'Xanpool']
/**
 * Steps 34 and 40 both drop these keys from app, so an edit to this list changes two steps.
 */
const rewardsSettings = [
  'rewardsPercent',
  'rewardsStartDate',
  'rewardsMax',
  'rewardsMin',
  'rewardsABTestThreshold',
]

/**
 * Steps 19 and 40 share this. The test is for the key sessions and not for its content, so an
 * empty list still keeps v2. With no walletConnect slice or no v2, the fallback to an empty object
 * lets the "in" test run instead of throwing on undefined, and the drop follows. For example, a v2
 * of { sessions: [] } leaves the state as the same object, while a v2 of { other: 1 } is dropped.
 */
const dropV2WithoutSessions: Migration = (state) =>
  'sessions' in (state.walletConnect?.v2 ?? {}) ? state : drop('walletConnect', 'v2')(state)

/**
 * Fixed patches are built once as the module loads, while function patches run on the state being
 * migrated, so Date.now() in step 1 gives the time of the migration. That step turns { a: 'b' }
 * into one entry with tempWalletAddress "a" and e164Number "b". Step 9 makes 1000 the least limit:
 * 500 becomes 1000, 2500 stays, and a value that is no number gives 1000. Step 18 moves the whole
 * old slice, less its pairings, under v2, which step 19 then tests. Step 29 compares with false
 * itself, so a missing fornoMode does not count as disabled.
 */
export const steps0to53: Migrations = {
  0: set('identity', ({ e164NumberToAddress }) => ({
    e164NumberToAddress: mapValues(e164NumberToAddress, (address) => [address]),
  })),
  1: set('invite', ({ invitees }) => ({
    invitees: Object.entries(invitees).map(([tempWalletAddress, e164Number]) => ({
      timestamp: Date.now(),
      e164Number,
      tempWalletAddress,
      tempWalletPrivateKey: 'fakePrivateKey',
      tempWalletRedeemed: false,
      inviteCode: 'fakeInviteCode',
      inviteLink: 'fakeInviteLink',
    })),
  })),
  2: set('app', { numberVerified: false }),
  3: inOrder(set('send', { recentPayments: [] }), set('account', { hasMigratedToNewBip39: false })),
  4: set('identity', { acceptedAttestationCodes: [] }),
  // Payment requests get a slice, and the comment key a new name.
  5: inOrder(
    replace('paymentRequest', (_, { account }) => ({
      incomingPaymentRequests: account.incomingPaymentRequests ?? [],
      outgoingPaymentRequests: account.outgoingPaymentRequests ?? [],
    })),
    drop('account', 'incomingPaymentRequests', 'outgoingPaymentRequests'),
    move('web3', 'commentKey', 'dataEncryptionKey')
  ),
  6: set('invite', (_, { web3 }) => ({ redeemComplete: !!web3.account })),
  7: set('identity', ({ addressToDisplayName }) => ({
    addressToDisplayName: mapValues(addressToDisplayName ?? {}, (name) => ({
      name,
      imageUrl: null,
    })),
  })),
  // Of the provider used last only the name stays.
  8: (state) => {
    // The state may lack the slice, the provider or its name, and the chain then gives undefined
    // instead of throwing.
    const name = state.fiatExchanges?.lastUsedProvider?.name
    // Without a name nothing is edited and the same state object goes on, lastUsedProvider
    // included. Step 17 drops that field whatever this step left in it.
    if (!name) return state
    // Both sides are lowered, so case does not matter, but the whole name has to match: a listed
    // name with a word added finds nothing.
    const known = providerNames.find((each) => each.toLowerCase() === name.toLowerCase())
    // A name that is not listed is stored as null, not as undefined. The helper returns a
    // function, which is why the state is passed in a second call.
    return set('fiatExchanges', { lastUsedProvider: known ?? null })(state)
  },
  9: set('account', ({ dailyLimitCusd: limit }) => ({
    dailyLimitCusd: typeof limit === 'number' ? Math.max(limit, 1000) : 1000,
  })),
  10: drop(
    'identity',
    'feelessAttestationCodes',
    'feelessProcessingInputCode',
    'feelessAcceptedAttestationCodes',
    'feelessNumCompleteAttestations',
    'feelessVerificationStatus',
    'verificationState',
    'feelessVerificationState',
    'feelessLastRevealAttempt'
  ),
  11: drop('app', 'pontoEnabled', 'kotaniEnabled', 'bitfyUrl', 'flowBtcUrl'),
  12: set('exchange', { history: { ...exchangeInitialState.history } }),
  // The phone number's verification moves from `identity` to `verify`.
  13: inOrder(
    set('verify', (_, { identity }) => ({
      seenVerificationNux: identity.hasSeenVerificationNux ?? false,
    })),
    drop('verify', 'TEMPORARY_override_withoutVerification', 'withoutRevealing', 'retries'),
    drop('identity', ...attestationKeys, 'hasSeenVerificationNux')
  ),
  14: set('networkInfo', {
    userLocationData: { countryCodeAlpha2: null, region: null, ipAddress: null },
  }),
  // The verification moves back to `identity`.
  15: inOrder(
    set('identity', (_, { verify }) => ({
      attestationsCode: [], // spelt so; step 40 drops it
      acceptedAttestationCodes: [],
      attestationInputStatus: ['Inputting', 'Disabled', 'Disabled'],
      numCompleteAttestations: 0,
      verificationStatus: 0,
      hasSeenVerificationNux: verify.seenVerificationNux,
      lastRevealAttempt: null,
    })),
    drop(
      'verify',
      'seenVerificationNux',
      'revealStatuses',
      'attestationCodes',
      'lastRevealAttempt',
      'acceptedAttestationCodes',
      'attestationInputStatus',
      'TEMPORARY_override_withoutVerification'
    ),
    set('verify', { withoutRevealing: false, retries: 0 })
  ),
  // Rates and balances are kept by currency.
  16: inOrder(
    replace('localCurrency', ({ exchangeRate, ...rest }) => ({
      ...rest,
      exchangeRates: defined({ cUSD: exchangeRate, cEUR: null, cGLD: null }),
    })),
    replace('stableToken', ({ balance, ...rest }) => ({
      ...rest,
      balances: defined({ cUSD: balance, cEUR: null }),
    })),
    replace('escrow', { isReclaiming: false, sentEscrowedPayments: [] })
  ),
  17: drop('fiatExchanges', 'lastUsedProvider'),
  18: replace('walletConnect', (old) => ({ v2: without(old, 'pairings') })),
  19: dropV2WithoutSessions,
  20: unchanged,
  21: unchanged,
  // The language gets a slice.
  22: inOrder(
    replace('i18n', (_, { app }) => ({
      language: app.language,
      allowOtaTranslations: false,
      otaTranslationsLastUpdate: 0,
      otaTranslationsAppVersion: '0',
      otaTranslationsLanguage: '',
    })),
    drop('app', 'language')
  ),
  23: unchanged,
  24: dropSlices('invite'),
  25: set('app', { sentryTracesSampleRate: DEFAULT_SENTRY_TRACES_SAMPLE_RATE }),
  26: set('app', { rampCashInButtonExpEnabled: false }),
  27: set('app', { brimvaleButtonType: 'PILL_REWARDS' }),
  28: set('app', { dappListApiUrl: null }),
  29: set('web3', ({ fornoMode }) => ({ fornoMode: true, hadFornoDisabled: fornoMode === false })),
  30: set('app', { sentryNetworkErrors: [...DEFAULT_SENTRY_NETWORK_ERRORS] }),
  31: inOrder(
    set('app', { biometryEnabled: false, supportedBiometryType: null }),
    drop('account', 'isSettingPin')
  ),
  32: set('account', { hasLinkedBankAccount: false }),
  33: set('app', { ranVerificationMigrationAt: null }),
  34: inOrder(set('app', { brimvaleApy: 12, brimvaleTokens: [] }), drop('app', ...rewardsSettings)),
  35: unchanged,
  36: inOrder(
    set('account', { finclusiveKycStatus: FinclusiveKycStatus.NotSubmitted }),
    set('app', { maxNumRecentDapps: 0, recentDapps: [] })
  ),
  37: set('app', { showPriceChangeIndicatorInBalances: false }),
  38: set('app', { skipVerification: false }),
  39: set('app', { paymentDeepLinkHandler: '' }),
  // Clears away what earlier versions left behind.
  40: inOrder(
    dropSlices('medianator', 'invite'),
    drop(
      'account',
      'pincodeSet',
      'isSettingPin',
      'backupDelayedTime',
      'socialBackupCompleted',
      'incomingPaymentRequests',
      'outgoingPaymentRequests',
      'dismissedInviteFriends',
      'dismissedEarnRewards'
    ),
    drop(
      'app',
      'loading',
      'inviteCodeEntered',
      'error',
      'dismissErrorAfter',
      'language',
      'doingBackupFlow',
      'message',
      'dismissMessageAfter',
      'lockWithPinEnabled',
      ...rewardsSettings,
      'shortVerificationCodesEnabled',
      'walletConnectEnabled'
    ),
    drop('escrow', 'suggestedFee'),
    set('exchange', ({ history }) => ({ history: without(history, 'isLoading') })),
    drop('exchange', 'exchangeRatePair'),
    set('home', ({ notifications }) => (Array.isArray(notifications) ? { notifications: {} } : {})),
    drop(
      'identity',
      'verificationFailed',
      'startedVerification',
      'isLoadingImportContacts',
      'contactMappingProgress',
      'attestationsCode'
    ),
    drop('localCurrency', 'exchangeRate', 'fetchRateFailed'),
    drop('recipients', 'recipientCache'),
    drop('send', 'recipientCache'),
    drop('stableToken', 'balance'),
    drop('tokens', 'lastSuccessfulFetch'),
    dropV2WithoutSessions,
    drop('web3', 'commentKey', 'gasPriceLastUpdated', 'contractKitReady')
  ),
  41: unchanged,
  42: set('app', { skipProfilePicture: false }),
  43: unchanged,
  44: inOrder(
    set('account', { finclusiveRegionSupported: false }),
    set('app', { finclusiveUnsupportedStates: ['NY', 'TX'] })
  ),
  45: unchanged,
  46: dropSlices('cloudFunctionsApi'),
  47: drop(
    'app',
    'multiTokenUseSendFlow',
    'multiTokenUseUpdatedFeed',
    'multiTokenShowHomeBalances'
  ),
  48: inOrder(
    dropSlices('cloudFunctionsApi'),
    set('brimvale', {
      fetchAvailableRewardsLoading: false,
      fetchAvailableRewardsError: false,
      availableRewards: [],
    })
  ),
  49: set('account', { dismissedKeepBrimvaling: false, dismissedStartBrimvaling: false }),
  50: drop('walletConnect', 'v2'),
  51: set('app', { celoWithdrawalEnabledInExchange: true }),
  52: set('app', { fiatConnectCashInEnabled: false, fiatConnectCashOutEnabled: false }),
  53: inOrder(
    dropSlices('geth'),
    drop('account', 'promptFornoIfNeeded', 'retryVerificationWithForno'),
    drop('web3', 'syncProgress', 'latestBlockNumber', 'fornoMode', 'hadFornoDisabled')
  ),
}
