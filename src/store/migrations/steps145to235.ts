/*
 * Carries a stored state from step 145 to step 235, the last range that migrations.ts spreads. The
 * longest thread is the transactions: they get a network name, trade it for a network id, are
 * emptied at 157, and from 165 on the feed sits in lists keyed by that id, while the standby ones
 * stay in one list. Positions reach network ids at 204 through helpers of their own, because their
 * ids do not depend on the build. Around these, other steps add starting values and drop keys or
 * whole slices.
 */
import { DEFAULT_TESTNET } from 'src/config'
import { Screens } from 'src/navigator/Screens'
import type { Migrations } from 'src/store/migrations/createMigrate'
import {
  defined,
  drop,
  dropSlices,
  filterList,
  inOrder,
  mapList,
  mapValues,
  move,
  replace,
  type Stored,
  set,
  unchanged,
} from 'src/store/migrations/edits'

/**
 * Any DEFAULT_TESTNET other than exactly "mainnet" selects the test name. The calls below run
 * while the module loads, so the ids stay fixed for the whole run.
 */
const inThisBuild = (main: string, test: string) => (DEFAULT_TESTNET === 'mainnet' ? main : test)
/**
 * It serves twice: as the id for "celo" in the table below, and as the list where byNetworkId puts
 * a transaction that has no id.
 */
const defaultNetworkId = inThisBuild('celo-mainnet', 'celo-alfajores')
/**
 * Step 147 reads this through withNetworkId. Step 145 writes "celo" on the transactions it maps,
 * so what comes straight from there needs the first row only; the others match records that
 * already hold those names. A name without a row gives an undefined id.
 */
const networkToNetworkId: Stored = {
  celo: defaultNetworkId,
  ethereum: inThisBuild('ethereum-mainnet', 'ethereum-sepolia'),
  arbitrum: inThisBuild('arbitrum-one', 'arbitrum-sepolia'),
  optimism: inThisBuild('op-mainnet', 'op-sepolia'),
  'polygon-pos': inThisBuild('polygon-pos-mainnet', 'polygon-pos-amoy'),
  base: inThisBuild('base-mainnet', 'base-sepolia'),
}

/**
 * Step 145 looks up the old type name here, and whatever is not listed becomes "TokenExchangeV3".
 * Even "TokenTransferV3" would, so the step must not run twice on the same list.
 */
const newTypenames: Stored = { TokenTransferV2: 'TokenTransferV3', NftTransferV2: 'NftTransferV3' }
/**
 * Step 190 applies this to the preferred and the fetched code alike. A code that is not listed
 * passes through, and so do null and undefined: "THI" becomes "THB", while "USD" stays.
 */
const correctCurrencyCodes: Stored = { MYS: 'MYR', SGP: 'SGD', THI: 'THB', TWN: 'TWD', VNM: 'VND' }

/**
 * Steps 149 and 160 share this. It tests against the values of Screens as the running app has
 * them, so a screen later removed from there also ends as "Main", and so does a missing
 * activeScreen.
 */
const forgetUnknownScreen = set('app', ({ activeScreen }) => ({
  activeScreen: Object.values(Screens).includes(activeScreen) ? activeScreen : 'Main',
}))

/**
 * The name is taken out, so it does not live on beside the id, and networkId follows the spread,
 * so it overrides one already there. In a mainnet build { network: 'celo', hash: 'h' } becomes {
 * hash: 'h', networkId: 'celo-mainnet' }.
 */
const withNetworkId = ({ network, ...transaction }: Stored) => ({
  ...transaction,
  networkId: networkToNetworkId[network],
})

/**
 * Step 165 uses this to part the flat list. Order within a network is kept, and the transaction
 * objects are reused, not copied. In a mainnet build, A on "op-mainnet", B with no id and C on
 * "op-mainnet" give { 'op-mainnet': [A, C], 'celo-mainnet': [B] }.
 */
function byNetworkId(transactions: Stored[]) {
  // A network without transactions gets no key at all, and an empty input gives an empty object.
  const lists: Record<string, Stored[]> = {}
  for (const transaction of transactions) {
    const networkId = transaction.networkId ?? defaultNetworkId
    // The first transaction of a network creates its list; without this the push would fail on
    // undefined.
    lists[networkId] ??= []
    lists[networkId].push(transaction)
  }
  return lists
}

/** Positions knew Celo only, and named its main network so in every build. */
const celoNetworkId = (network: string) => (network === 'celo' ? 'celo-mainnet' : 'celo-alfajores')

/**
 * An id already present wins over one worked out from the name, so mapping a record a second time
 * changes nothing. With neither, the record counts as "celo" and gets "celo-mainnet", while any
 * name other than "celo" gives "celo-alfajores".
 */
const onCelo = ({ network, ...rest }: Stored) => ({
  ...rest,
  networkId: rest.networkId || celoNetworkId(network || 'celo'),
})

/**
 * A token may be made of further tokens, so this calls itself on the inner list and stops where a
 * token has none. Ids are not inherited: an inner token with neither id nor network gets
 * "celo-mainnet" whatever its parent has.
 */
const tokenOnCelo = ({ tokens, ...token }: Stored): Stored =>
  defined({ ...onCelo(token), tokens: tokens?.map(tokenOnCelo) })

/**
 * Step 229 applies this to feed and standby transactions. Only an exact "aave-v3" leads to a copy;
 * otherwise the same object comes back.
 */
const withAaveRenamed = (transaction: Stored) =>
  transaction.providerId === 'aave-v3' ? { ...transaction, providerId: 'aave' } : transaction

/**
 * Order matters among the transaction steps: 147 reads the network that 145 wrote, and 229 needs
 * the record that 165 built. Step 175 copies isCoreToken into two flags, so true gives true for
 * both. Step 177 turns 0.04 into 4 and leaves a threshold that is no number alone. In step 204 a
 * shortcut keeps networkIds it already has, and one with neither key gets "celo-mainnet" alone.
 * Steps 213 and 216 replace the whole earn slice, so the status that 218 adds has to come after
 * them.
 */
export const steps145to235: Migrations = {
  // Transactions name their network.
  145: inOrder(
    mapList('transactions', 'standbyTransactions', (standby) => ({ ...standby, network: 'celo' })),
    mapList('transactions', 'transactions', (transaction) => ({
      ...transaction,
      network: 'celo',
      __typename: newTypenames[transaction.__typename] ?? 'TokenExchangeV3',
    }))
  ),
  146: replace('localCurrency', ({ exchangeRates, ...rest }) => ({
    ...rest,
    usdToLocalRate: exchangeRates.cUSD,
  })),
  147: inOrder(
    mapList('transactions', 'standbyTransactions', withNetworkId),
    mapList('transactions', 'transactions', withNetworkId)
  ),
  148: set('app', { showNotificationSpotlight: true }),
  149: forgetUnknownScreen,
  150: set('tokens', { tokenBalances: {} }),
  151: set('tokens', { tokenBalances: {} }),
  152: unchanged,
  153: drop('exchange', 'isLoading'),
  154: drop('exchange', 'exchangeRates', 'tobinTax'),
  155: drop('app', 'paymentDeepLinkHandler'),
  156: drop('app', 'requireCPV'),
  157: set('transactions', { standbyTransactions: [], transactions: [] }),
  158: drop('app', 'decentralizedVerificationEnabled'),
  159: drop('transactions', 'standbyTransactionsLegacy'),
  160: inOrder(forgetUnknownScreen, dropSlices('paymentRequest')),
  // Standby transactions take the shape of the feed's, and those get a status.
  161: inOrder(
    mapList(
      'transactions',
      'standbyTransactions',
      ({ value, tokenId, tokenAddress, comment, hash, ...rest }) => ({
        ...rest,
        __typename: 'TokenTransferV3',
        transactionHash: hash,
        amount: defined({ value, tokenId, tokenAddress }),
        metadata: defined({ comment }),
      })
    ),
    mapList('transactions', 'transactions', (transaction) => ({
      ...transaction,
      status: 'Complete',
    }))
  ),
  162: filterList('transactions', 'standbyTransactions', ({ status }) => status !== 'Complete'),
  163: drop('send', 'lastUsedCurrency', 'lastUsedTokenId'),
  164: drop('app', 'rampCashInButtonExpEnabled'),
  165: replace('transactions', ({ transactions, ...rest }) => ({
    ...rest,
    transactionsByNetworkId: byNetworkId(transactions),
  })),
  166: set('app', { hideHomeBalances: false }),
  167: set('app', { rampCashInButtonExpEnabled: false }),
  168: drop('swap', 'swapUserInput'),
  169: unchanged,
  170: drop('brimvale', 'brimvaleV2Enabled', 'brimvaleV1Addresses'),
  171: set('app', { multichainBetaStatus: 'NotSeen' }),
  172: inOrder(drop('swap', 'swapInfo'), set('swap', { currentSwap: null })),
  173: drop('swap', 'swapState'),
  174: set('identity', { addressToVerificationStatus: {} }),
  // `isCoreToken` parts into the two things that it meant.
  175: set('tokens', ({ tokenBalances }) => ({
    tokenBalances: mapValues(tokenBalances ?? {}, ({ isCoreToken, ...token }) => ({
      ...token,
      ...defined({ isFeeCurrency: isCoreToken, canTransferWithComment: isCoreToken }),
    })),
  })),
  176: set('identity', { lastSavedContactsHash: null }),
  // A fraction becomes a percentage.
  177: set('swap', ({ priceImpactWarningThreshold: threshold }) =>
    typeof threshold === 'number' ? { priceImpactWarningThreshold: threshold * 100 } : {}
  ),
  178: drop('swap', 'guaranteedSwapPriceEnabled'),
  179: replace('priceHistory', {}),
  180: filterList('send', 'recentRecipients', ({ address }) => address),
  181: set('nfts', { nfts: [] }),
  182: set('tokens', { importedTokens: {} }),
  183: set('home', { cleverTapInboxMessages: [] }),
  184: set('swap', { lastSwapped: [] }),
  185: drop('tokens', 'importedTokens'),
  186: inOrder(
    set('home', (_, { web3 }) => ({ hasVisitedHome: !!web3.account })),
    set('app', { pendingDeepLinks: [] })
  ),
  187: drop('dapps', 'dappConnectInfo', 'dappFavoritesEnabled', 'dappsMinimalDisclaimerEnabled'),
  188: inOrder(
    drop('app', 'celoEuroEnabled', 'rewardPillText'),
    drop('send', 'inviteRewardWeeklyLimit', 'inviteRewardCusd')
  ),
  189: set('home', { nftCelebration: null }),
  190: set(
    'localCurrency',
    ({ preferredCurrencyCode: preferred, fetchedCurrencyCode: fetched }) => ({
      preferredCurrencyCode: correctCurrencyCodes[preferred] ?? preferred,
      fetchedCurrencyCode: correctCurrencyCodes[fetched] ?? fetched,
    })
  ),
  191: drop('app', 'walletConnectV1Enabled'),
  192: drop('app', 'showPriceChangeIndicatorInBalances', 'visualizeNFTsEnabledInHomeAssetsPage'),
  193: unchanged,
  194: inOrder(
    drop('send', 'showSendToAddressWarning'),
    set('send', { encryptedComment: null, isEncryptingComment: false })
  ),
  195: unchanged,
  196: replace('jumpstart', { claimStatus: 'idle' }),
  197: drop('web3', 'twelveWordMnemonicEnabled'),
  198: set('home', { nftCelebration: null }),
  199: drop('app', 'rampCashInButtonExpEnabled'),
  200: set('jumpstart', { depositStatus: 'idle' }),
  201: move('app', 'hideHomeBalances', 'hideBalances'),
  202: set('walletConnect', { pendingSessions: [] }),
  203: set('jumpstart', { reclaimStatus: 'idle' }),
  // Shortcuts, positions and their tokens get network ids.
  204: inOrder(
    mapList('positions', 'shortcuts', ({ networks, ...shortcut }) => ({
      ...shortcut,
      networkIds: shortcut.networkIds ?? (networks ?? ['celo']).map(celoNetworkId),
    })),
    mapList('positions', 'positions', (position) => ({
      ...onCelo(position),
      tokens: position.tokens.map(tokenOnCelo),
    }))
  ),
  205: unchanged,
  206: drop('app', 'skipVerification'),
  207: set('points', { pointsConfig: { activitiesById: {} }, pointsConfigStatus: 'idle' }),
  208: set('identity', { shouldRefreshStoredPasswordHash: true }),
  209: set('points', { pendingPointsEvents: [] }),
  210: set('points', { pointsHistory: [] }),
  211: dropSlices('exchange'),
  212: unchanged,
  213: replace('earn', { depositStatus: 'idle' }),
  214: unchanged,
  215: set('points', { introHasBeenDismissed: false }),
  216: replace('earn', { depositStatus: 'idle', withdrawStatus: 'idle' }),
  217: set('points', { trackOnceActivities: { 'create-wallet': false } }),
  218: set('earn', { poolInfoFetchStatus: 'idle' }),
  219: set('positions', { positions: [] }),
  220: unchanged,
  221: unchanged,
  222: set('positions', { earnPositionIds: [] }),
  223: replace('recipients', ({ zentavoRecipientCache, ...rest }) => ({
    ...rest,
    appRecipientCache: zentavoRecipientCache ?? {},
  })),
  224: inOrder(
    dropSlices('brimvale'),
    drop('app', 'brimvaleApy', 'brimvaleTokenConfigByToken'),
    drop('account', 'dismissedKeepBrimvaling', 'dismissedStartBrimvaling')
  ),
  225: inOrder(
    dropSlices('escrow'),
    drop('transactions', 'recentTxRecipientsCache', 'inviteTransactions', 'knownFeedTransactions')
  ),
  226: dropSlices('fees'),
  227: drop('account', 'pictureUri'),
  228: inOrder(
    drop('identity', 'walletToAccountAddress', 'e164NumberToSalt', 'addressToDataEncryptionKey'),
    drop('web3', 'accountInWeb3Keystore', 'dataEncryptionKey', 'isDekRegistered', 'mtwAddress')
  ),
  // "aave-v3" becomes "aave": in the feed on Arbitrum only, on standby everywhere.
  229: inOrder(
    set('transactions', ({ transactionsByNetworkId }) => ({
      transactionsByNetworkId: mapValues(transactionsByNetworkId, (list, networkId) =>
        ['arbitrum-one', 'arbitrum-sepolia'].includes(networkId) ? list.map(withAaveRenamed) : list
      ),
    })),
    mapList('transactions', 'standbyTransactions', withAaveRenamed)
  ),
  230: drop('app', 'minVersion'),
  231: set('jumpstart', { introHasBeenSeen: false }),
  232: drop('app', 'numberVerified'),
  233: unchanged,
  234: set('transactions', { feedFirstPage: [] }),
  235: unchanged,
}
