import type { NetworkId } from 'src/web3/networks'

export enum StatsigFeatureGates {
  SHOW_POSITIONS = 'show_positions',
  SHOW_CLAIM_SHORTCUTS = 'show_claim_shortcuts',
  ALLOW_HOOKS_PREVIEW = 'allow_hooks_preview',
  APP_REVIEW = 'app_review',
  SHOW_IMPORT_TOKENS_FLOW = 'show_import_tokens_flow',
  SHOW_MULTICHAIN_BETA_SCREEN = 'show_multichain_beta_screen',
  SAVE_CONTACTS = 'save_contacts',
  SHOW_GET_STARTED = 'show_get_started',
  CLEVERTAP_INBOX = 'clevertap_inbox',
  SHOW_SWAP_TOKEN_FILTERS = 'show_swap_token_filters',
  SHUFFLE_SWAP_TOKENS_ORDER = 'shuffle_swap_tokens_order',
  SHOW_NFT_CELEBRATION = 'show_nft_celebration',
  SHOW_NFT_REWARD = 'show_nft_reward',
  SHOW_JUMPSTART_SEND = 'show_jumpstart_send',
  SHOW_POINTS = 'show_points',
  SUBSIDIZE_STABLECOIN_EARN_GAS_FEES = 'subsidize_stablecoin_earn_gas_fees',
  SHOW_CASH_IN_TOKEN_FILTERS = 'show_cash_in_token_filters',
  ALLOW_CROSS_CHAIN_SWAPS = 'allow_cross_chain_swaps',
  SHOW_ONBOARDING_PHONE_VERIFICATION = 'show_onboarding_phone_verification',
  SHOW_APPLE_IN_CAB = 'show_apple_in_cab',
  SHOW_SWAP_AND_DEPOSIT = 'show_swap_and_deposit',
  SHOW_UK_COMPLIANT_VARIANT = 'show_uk_compliant_variant',
  ALLOW_EARN_PARTIAL_WITHDRAWAL = 'allow_earn_partial_withdrawal',
  SHOW_ZERION_TRANSACTION_FEED = 'show_zerion_transaction_feed',
}

export enum StatsigDynamicConfigs {
  USERNAME_BLOCK_LIST = 'username_block_list',
  WALLET_NETWORK_TIMEOUT_SECONDS = 'wallet_network_timeout_seconds',
  DAPP_WEBVIEW_CONFIG = 'dapp_webview_config',
  SWAP_CONFIG = 'swap_config',
  CICO_TOKEN_INFO = 'cico_token_info',
  WALLET_JUMPSTART_CONFIG = 'wallet_jumpstart_config',
  NFT_CELEBRATION_CONFIG = 'nft_celebration_config',
  EARN_STABLECOIN_CONFIG = 'earn_stablecoin_config',
  APP_CONFIG = 'app_config',
  EARN_CONFIG = 'earn_config',
}

/** The config whose values are lists of network ids. */
export enum StatsigMultiNetworkDynamicConfig {
  MULTI_CHAIN_FEATURES = 'multi_chain_features',
}

export enum StatsigExperiments {
  ONBOARDING_TERMS_AND_CONDITIONS = 'onboarding_terms_and_conditions',
}

/** Which networks each feature is offered on. */
export interface MultichainFeatures {
  showCico: NetworkId[]
  showBalances: NetworkId[]
  showSend: NetworkId[]
  showSwap: NetworkId[]
  showTransfers: NetworkId[]
  showWalletConnect: NetworkId[]
  showNfts: NetworkId[]
  showPositions: NetworkId[]
  showShortcuts: NetworkId[]
  showApprovalTxsInHomefeed: NetworkId[]
}

/** What the experiments service knows of the user when it decides on gates and configs. */
export interface StatsigUser {
  /** The wallet address in lower case; absent while there is no wallet. */
  userID?: string
  custom: {
    /** When the user first pressed "create wallet", in ms. */
    startOnboardingTime?: number
    multichainBetaStatus: string
    /** When this record was built, in ms. */
    loadTime: number
  }
}

export type StatsigUserPatch = { userID?: string; custom?: Partial<StatsigUser['custom']> }
