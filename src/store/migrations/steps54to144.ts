/*
 * Carries a stored state from step 54 to step 144, the middle range that migrations.ts spreads.
 * The dapps leave app for a slice of their own, fiatConnect, swap, positions and nfts receive
 * starting values, and the old verification by attestations is cleared out with the same key list
 * that step 13 uses. Several steps rest on earlier ones: 99 needs the lists from 54 and 97, 107
 * the caches from 83 and 86, and 137 the v2 object from 94. Moving one of those sources behind its
 * reader would leave the reader with undefined.
 */
import type { Migrations } from 'src/store/migrations/createMigrate'
import {
  drop,
  dropSlices,
  inOrder,
  mapList,
  mapValues,
  replace,
  type Stored,
  set,
  unchanged,
  without,
} from 'src/store/migrations/edits'
import { attestationKeys } from 'src/store/migrations/steps0to53'

/**
 * Step 107 uses this on the list of account uses, and updateCachedQuoteParams on the records two
 * levels down. Only an exact "cGLD" changes, and the other fields are carried over. Both branches
 * build a new object, so the stored record is not altered in place. For example, { p: { s: {
 * cryptoType: 'cGLD', n: 1 } } } comes out of updateCachedQuoteParams as { p: { s: { cryptoType:
 * 'CELO', n: 1 } } }, while a record with "cUSD" comes out as an equal copy. The record has to be
 * an object, since its cryptoType is read without a check.
 */
const withCeloRenamed = (record: Stored) =>
  record.cryptoType === 'cGLD' ? { ...record, cryptoType: 'CELO' } : { ...record }

/** The parameters are kept by provider, and within that by KYC schema. */
export const updateCachedQuoteParams = (cachedQuoteParams: Stored) =>
  mapValues(cachedQuoteParams, (bySchema) => mapValues(bySchema, withCeloRenamed))

/**
 * Values are read before their source goes: 54 copies from app and then drops the keys, and 104
 * takes educationCompleted before goldToken is dropped. Step 59 treats a missing list as empty.
 * Step 99 keeps ids only, so [{ id: 'a' }] becomes ['a']. In step 115, numberVerified true with
 * phoneNumberVerified false resets the dismissal, and other combinations keep it. In step 131 the
 * spread follows categories, so a list the dapp already has wins over one made from categoryId,
 * and no active dapp gives null. Step 137 unpacks v2 before the drop and would throw if it were
 * undefined.
 */
export const steps54to144: Migrations = {
  // The dapps get a slice.
  54: inOrder(
    replace('dapps', (_, { app }) => ({
      dappsWebViewEnabled: app.dappsWebViewEnabled ?? false,
      activeDapp: app.activeDapp ?? null,
      maxNumRecentDapps: app.maxNumRecentDapps,
      recentDapps: app.recentDapps,
      dappListApiUrl: app.dappListApiUrl,
    })),
    drop(
      'app',
      'dappsWebViewEnabled',
      'maxNumRecentDapps',
      'recentDapps',
      'dappListApiUrl',
      'activeDapp'
    )
  ),
  55: set('dapps', {
    dappsList: [],
    dappsListLoading: false,
    dappsListError: null,
    dappsCategories: [],
  }),
  56: set('dapps', { dappConnectInfo: 'default' }),
  57: set('app', { visualizeNFTsEnabledInHomeAssetsPage: false }),
  58: set('app', { coinbasePayEnabled: false }),
  // Empty entries leave the feed.
  59: set('transactions', ({ transactions }) => ({
    transactions: (transactions ?? []).filter((entry: Stored) => Object.keys(entry).length),
  })),
  60: replace('fiatConnect', { quotes: [], quotesLoading: false, quotesError: null }),
  61: set('app', { showSwapMenuInDrawerMenu: false }),
  62: set('fiatConnect', { transfer: null }),
  63: inOrder(drop('app', 'brimvaleTokens'), set('app', { brimvaleTokenConfigByToken: {} })),
  64: set('fiatConnect', { providers: null }),
  65: unchanged,
  66: set('fiatConnect', { cachedFiatAccountUses: [], attemptReturnUserFlowLoading: false }),
  67: set('fiatConnect', { selectFiatConnectQuoteLoading: false }),
  68: inOrder(
    drop(
      'app',
      'linkBankAccountEnabled',
      'linkBankAccountStepTwoEnabled',
      'finclusiveUnsupportedStates'
    ),
    drop(
      'account',
      'hasLinkedBankAccount',
      'finclusiveRegionSupported',
      'finclusiveKycStatus',
      'kycStatus'
    )
  ),
  69: set('recipients', { coinbasePaySenders: [] }),
  70: set('app', { createAccountCopyTestType: 'ACCOUNT' }),
  71: set('app', { maxSwapSlippagePercentage: 2, swapFeeEnabled: false, swapFeePercentage: false }),
  72: set('app', { shouldShowRecoveryPhraseInSettings: false }),
  73: unchanged,
  74: drop('identity', 'matchedContacts'),
  75: inOrder(
    drop('app', 'showRaiseDailyLimitTarget'),
    drop('account', 'dailyLimitRequestStatus', 'dailyLimitCusd')
  ),
  76: set('app', { showGuidedOnboardingCopy: false }),
  77: unchanged,
  78: set('fiatConnect', { sendingFiatAccount: false }),
  79: inOrder(
    drop('fiatConnect', 'sendingFiatAccount'),
    set('fiatConnect', { sendingFiatAccountStatus: 'NotSending' })
  ),
  80: set('fiatConnect', { kycTryAgainLoading: false }),
  81: unchanged,
  82: replace('swap', { swapState: 'quote', swapInfo: null, swapUserInput: null }),
  83: set('fiatConnect', { cachedQuoteParams: {} }),
  84: set('fiatConnect', { schemaCountryOverrides: {} }),
  85: drop('app', 'swapFeeEnabled', 'swapFeePercentage'),
  86: set('fiatConnect', { cachedFiatAccountUses: [] }),
  87: unchanged,
  88: set('app', { networkTimeoutSeconds: 30 }),
  89: drop('app', 'brimvaleButtonType'),
  90: drop('app', 'biometryEnabled'),
  91: set('fiatConnect', { personaInProgress: false }),
  92: drop('app', 'celoWithdrawalEnabledInExchange'),
  93: set('fiatConnect', { transfer: null }),
  94: inOrder(
    set('walletConnect', { v2: { sessions: [], pendingSessions: [], pendingActions: [] } }),
    set('app', { walletConnectV2Enabled: true })
  ),
  95: set('fiatConnect', { providers: null }),
  96: drop('app', 'paymentDeepLinkHandler'),
  97: set('dapps', { dappFavoritesEnabled: false, favoriteDapps: [] }),
  98: unchanged,
  99: replace('dapps', ({ recentDapps, favoriteDapps, ...rest }) => ({
    ...rest,
    recentDappIds: recentDapps.map(({ id }: Stored) => id),
    favoriteDappIds: favoriteDapps.map(({ id }: Stored) => id),
  })),
  100: drop('app', 'celoNewsEnabled'),
  101: drop('app', 'inviteMethod', 'inviteModalVisible'),
  102: drop('app', 'centralPhoneVerificationEnabled', 'hideVerification'),
  // The verification by attestations ends.
  103: inOrder(
    dropSlices('verify'),
    drop('identity', ...attestationKeys),
    drop('app', 'komenciAllowedDeployers', 'komenciUseLightProxy', 'ranVerificationMigrationAt')
  ),
  104: inOrder(
    set('account', (_, { goldToken }) => ({
      celoEducationCompleted: goldToken.educationCompleted,
    })),
    dropSlices('goldToken', 'stableToken')
  ),
  105: set('web3', { twelveWordMnemonicEnabled: false }),
  106: unchanged,
  // "cGLD" becomes "CELO".
  107: set('fiatConnect', ({ cachedFiatAccountUses, cachedQuoteParams }) => ({
    cachedFiatAccountUses: cachedFiatAccountUses.map(withCeloRenamed),
    cachedQuoteParams: updateCachedQuoteParams(cachedQuoteParams),
  })),
  108: set('fiatConnect', { cachedTransfers: {} }),
  109: set('app', { paymentDeepLinkHandler: '' }),
  110: set('swap', { guaranteedSwapPriceEnabled: false }),
  111: unchanged,
  112: set('dapps', { dappsFilterEnabled: false, dappsSearchEnabled: false }),
  113: drop('app', 'skipProfilePicture', 'showGuidedOnboardingCopy', 'createAccountCopyTestType'),
  114: unchanged,
  // Who verified their number the old way only is asked again.
  115: inOrder(
    set('account', ({ dismissedGetVerified }, { app }) => ({
      dismissedGetVerified:
        app.numberVerified && !app.phoneNumberVerified ? false : dismissedGetVerified,
    })),
    set('app', { requireCPV: false })
  ),
  116: drop('account', 'startOnboardingTime'),
  117: drop('app', 'cashInButtonExpEnabled'),
  118: inOrder(drop('send', 'inviteRewardsEnabled'), set('send', { inviteRewardsVersion: 'none' })),
  119: unchanged,
  120: unchanged,
  121: unchanged,
  122: set('account', { recoveryPhraseInOnboardingStatus: 'NotStarted' }),
  123: drop('dapps', 'dappsFilterEnabled', 'dappsSearchEnabled'),
  124: unchanged,
  125: set('app', ({ celoNews }) => ({ celoNews: without(celoNews, 'enabled') })),
  126: set('app', { inAppReviewLastInteractionTimestamp: null }),
  127: unchanged,
  128: set('positions', { positions: [] }),
  129: unchanged,
  130: unchanged,
  // A dapp has a list of categories.
  131: inOrder(
    mapList('dapps', 'dappsList', (dapp) => ({ categories: [dapp.categoryId], ...dapp })),
    set('dapps', ({ activeDapp: dapp }) => ({
      activeDapp: dapp ? { ...dapp, categories: dapp.categories ?? [dapp.categoryId] } : null,
    }))
  ),
  132: inOrder(
    mapList('positions', 'positions', (position) => ({ ...position, availableShortcutIds: [] })),
    set('positions', { shortcuts: [], shortcutsStatus: 'idle' })
  ),
  133: replace('nfts', { nfts: [], nftsLoading: false, nftsError: null }),
  134: set('positions', { previewApiUrl: null }),
  135: unchanged,
  136: drop('account', 'backupRequiredTime'),
  // Version 1 ends, so what version 2 holds needs no wrapper.
  137: inOrder(
    set('walletConnect', ({ v2: { sessions, pendingActions, pendingSessions } }) => ({
      sessions,
      pendingActions,
      pendingSessions,
    })),
    drop('walletConnect', 'v1', 'v2')
  ),
  138: unchanged,
  139: unchanged,
  140: unchanged,
  141: unchanged,
  142: drop('app', 'shouldShowRecoveryPhraseInSettings'),
  143: set('account', { cloudBackupCompleted: false }),
  144: set('app', { pushNotificationRequestedUnixTime: 1692878055000 }), // 2023-08-24
}
