import { HomeActionName, ToggleableOnboardingFeatures } from 'src/buildFeatures'
import { buildSetting, rawBuildSetting } from 'src/buildSettings'
import { cachesDirectory } from 'src/platform/directories'
import { launchArguments } from 'src/platform/launchArguments'
import { type ServiceKeyName, serviceKeysByNetwork } from 'src/serviceKeys'
import { LoggerLevel } from 'src/utils/LoggerLevel'
import { stringToBoolean } from 'src/utils/text'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'

/** Every value that a build fixes. All are read once, when this file is first loaded. */

export function configOrThrow(name: string): string {
  const value = buildSetting(name)
  if (!value) {
    throw new RangeError(`Missing Config value for ${name}`)
  }
  return value
}

export function keyOrUndefined<Key extends string>(
  table: Readonly<Record<string, Partial<Record<Key, string>> | undefined>>,
  environment: string,
  key: Key
): string | undefined {
  return table[environment]?.[key]
}

const flag = (name: string, byDefault: boolean) =>
  stringToBoolean(buildSetting(name) ?? String(byDefault))

/** The members of a closed set that a comma list names, in the list's order. */
function listed<Member extends string>(text: string, members: Record<string, Member>): Member[] {
  const known = Object.values(members)
  return text.split(',').filter((name): name is Member => known.includes(name as Member))
}

// The build's own settings

export const APP_REGISTRY_NAME = configOrThrow('APP_REGISTRY_NAME')
/** "mainnet" or "alfajores" (the test networks). */
export const DEFAULT_TESTNET = configOrThrow('DEFAULT_TESTNET')
export const APP_BUNDLE_ID = configOrThrow('APP_BUNDLE_ID')
export const DEEP_LINK_URL_SCHEME = configOrThrow('DEEP_LINK_URL_SCHEME')
export const AUTH0_DOMAIN = configOrThrow('AUTH0_DOMAIN')
/** The web site whose addresses open the app where it is installed, without a slash at the end. */
export const UNIVERSAL_LINK_ORIGIN = buildSetting('UNIVERSAL_LINK_ORIGIN')

export const isE2EEnv = flag('IS_E2E', false)
export const DEV_SETTINGS_ACTIVE_INITIALLY = flag('DEV_SETTINGS_ACTIVE_INITIALLY', false)
export const FIREBASE_ENABLED = flag('FIREBASE_ENABLED', true)
export const SHOW_TESTNET_BANNER = flag('SHOW_TESTNET_BANNER', false)
export const SENTRY_ENABLED = flag('SENTRY_ENABLED', false)
export const APP_STORE_ID = buildSetting('APP_STORE_ID')

const loggerLevels: Record<string, LoggerLevel | undefined> = {
  debug: LoggerLevel.Debug,
  info: LoggerLevel.Info,
  warn: LoggerLevel.Warn,
  error: LoggerLevel.Error,
}
export const LOGGER_LEVEL = loggerLevels[buildSetting('LOGGER_LEVEL') ?? ''] ?? LoggerLevel.Debug

const onboardingFeatures = listed(
  // On Android any app can open this one with arguments.
  (isE2EEnv ? launchArguments().onboardingOverrides : undefined) ??
    rawBuildSetting('ONBOARDING_FEATURES_ENABLED') ??
    Object.values(ToggleableOnboardingFeatures).join(','),
  ToggleableOnboardingFeatures
)
export const ONBOARDING_FEATURES_ENABLED = Object.fromEntries(
  Object.values(ToggleableOnboardingFeatures).map((name) => [
    name,
    onboardingFeatures.includes(name),
  ])
) as Record<ToggleableOnboardingFeatures, boolean>

export const ENABLED_QUICK_ACTIONS = listed(
  rawBuildSetting('ENABLED_QUICK_ACTIONS') ?? Object.values(HomeActionName).join(','),
  HomeActionName
)

// What follows from the environment

const isMainnet = DEFAULT_TESTNET === 'mainnet'

/** Celo's JSON-RPC node. */
export const DEFAULT_FORNO_URL = isMainnet
  ? (buildSetting('MAINNET_CELO_RPC_URL') ?? 'https://forno.celo.org')
  : (buildSetting('ALFAJORES_CELO_RPC_URL') ?? 'https://alfajores-forno.celo-testnet.org')
export const FIATCONNECT_NETWORK = isMainnet ? 'Mainnet' : 'Alfajores'
export const STATSIG_ENV = { tier: isMainnet ? 'production' : 'development' }
export const TORUS_NETWORK = isMainnet ? 'sapphire_mainnet' : 'sapphire_devnet'
/** The local services' key network. Without it the vendor's nodes serve. */
export const KEY_NETWORK_URL = buildSetting('KEY_NETWORK_URL')

const serviceKey = (name: ServiceKeyName) =>
  keyOrUndefined(serviceKeysByNetwork, DEFAULT_TESTNET, name)

export const WEB3AUTH_CLIENT_ID = serviceKey('WEB3AUTH_CLIENT_ID')
export const ALCHEMY_ETHEREUM_API_KEY = serviceKey('ALCHEMY_ETHEREUM_API_KEY')
export const ALCHEMY_ARBITRUM_API_KEY = serviceKey('ALCHEMY_ARBITRUM_API_KEY')
export const ALCHEMY_OPTIMISM_API_KEY = serviceKey('ALCHEMY_OPTIMISM_API_KEY')
export const ALCHEMY_POLYGON_POS_API_KEY = serviceKey('ALCHEMY_POLYGON_POS_API_KEY')
export const ALCHEMY_BASE_API_KEY = serviceKey('ALCHEMY_BASE_API_KEY')
export const ZENDESK_API_KEY = serviceKey('ZENDESK_API_KEY')
export const STATSIG_API_KEY = serviceKey('STATSIG_API_KEY') ?? 'client-key'
export const SEGMENT_API_KEY = serviceKey('SEGMENT_API_KEY')
export const SENTRY_CLIENT_URL = serviceKey('SENTRY_CLIENT_URL')
export const RECAPTCHA_SITE_KEY = serviceKey('RECAPTCHA_SITE_KEY')
export const BIDALI_URL = serviceKey('BIDALI_URL')
export const WALLET_CONNECT_PROJECT_ID =
  serviceKey('WALLET_CONNECT_PROJECT_ID') ?? buildSetting('WALLET_CONNECT_PROJECT_ID')
export const AUTH0_CLIENT_ID =
  serviceKey('AUTH0_CLIENT_ID') ?? serviceKeysByNetwork.alfajores?.AUTH0_CLIENT_ID

// The same in every build

/** Fills the `appName` placeholder of every text. */
export const APP_NAME = 'Zentavo'
/** ms before an alert banner hides itself. */
export const ALERT_BANNER_DURATION = 5000
/** The largest cash-in, in US dollars. */
export const DOLLAR_ADD_FUNDS_MAX_AMOUNT = 5000
/** The value in US dollars above which a token balance counts. */
export const STABLE_TRANSACTION_MIN_AMOUNT = 0.01
/** A token balance above this counts as held. */
export const TOKEN_MIN_AMOUNT = 0.00000001
/** The balance in US dollars above which the account counts as funded. */
export const DOLLAR_MIN_AMOUNT_ACCOUNT_FUNDED = 0.01
/** Gas added to the estimate when the fee is paid in a token other than the native one. */
export const STATIC_GAS_PADDING = 50_000
export const TIME_UNTIL_TOKEN_INFO_BECOMES_STALE = 12 * ONE_HOUR_IN_MILLIS
export const E2E_TEST_STATSIG_ID = 'e2e_test_statsig_id'
/** ms before an HTTP request is given up. */
export const FETCH_TIMEOUT_DURATION = 15_000
/** The same for a request for an SMS, which may be answered only when that is out. */
export const SMS_TIMEOUT_DURATION = 60_000
export const DEFAULT_APP_LANGUAGE = 'en-US'
export const DEFAULT_SENTRY_TRACES_SAMPLE_RATE = 0.2
/** Texts that mark an error as one of the network. */
export const DEFAULT_SENTRY_NETWORK_ERRORS = [
  'network request failed',
  'The network connection was lost',
]
export const PHONE_NUMBER_VERIFICATION_CODE_LENGTH = 6
export const FETCH_FIATCONNECT_QUOTES = true
export const OTA_TRANSLATIONS_FILEPATH = `file://${cachesDirectory}/translations`

// Addresses and ids of the maker's accounts with outside services

export const SPEND_MERCHANT_LINKS = [
  { name: 'Beam and Go', link: buildSetting('BEAM_AND_GO_URL') },
  {
    name: 'Merchant Map',
    link: buildSetting('MERCHANT_MAP_URL'),
    subtitleKey: 'findMerchants',
  },
] as const
export const DEFAULT_PERSONA_TEMPLATE_ID = buildSetting('PERSONA_TEMPLATE_ID')
export const CELO_LOGO_URL = buildSetting('CELO_LOGO_URL')
export const BRIMVALE_LOGO_URL = buildSetting('BRIMVALE_LOGO_URL')
export const BIDALI_LOGO_URL = buildSetting('BIDALI_LOGO_URL')
export const SIMPLEX_FEES_URL = buildSetting('SIMPLEX_FEES_URL')
export const DYNAMIC_LINK_DOMAIN_URI_PREFIX = buildSetting('DYNAMIC_LINK_DOMAIN_URI_PREFIX')
/** A DNS service under which every "<IP address>.<domain>" leads to that address. */
export const WILDCARD_DNS_DOMAIN = buildSetting('WILDCARD_DNS_DOMAIN')
export const CROWDIN_DISTRIBUTION_HASH = buildSetting('CROWDIN_DISTRIBUTION_HASH')
export const ZENDESK_PROJECT_NAME = buildSetting('ZENDESK_PROJECT_NAME')
export const WALLETCONNECT_UNIVERSAL_LINK = UNIVERSAL_LINK_ORIGIN && `${UNIVERSAL_LINK_ORIGIN}/wc`
/** Whether the SDK asks its vendor which page a dapp's message came from. Off only for the local relay. */
export const WALLETCONNECT_CHECKS_ORIGINS = flag('WALLETCONNECT_CHECKS_ORIGINS', true)
/** The local services' pages: the only ones that the web view shows without encryption. */
export const LOCAL_PAGES_ORIGIN = buildSetting('LOCAL_PAGES_ORIGIN')
