/*
 * Reads the service keys from the build settings once, when the module loads, and files them by
 * network.
 */
import { buildSetting } from 'src/buildSettings'

/** The names of the outside services' keys, each a setting per environment (ALFAJORES_…, MAINNET_…). */
const keyNames = [
  'ZENDESK_API_KEY',
  'STATSIG_API_KEY',
  'SEGMENT_API_KEY',
  'SENTRY_CLIENT_URL',
  'RECAPTCHA_SITE_KEY',
  'BIDALI_URL',
  'CLEVERTAP_ACCOUNT_ID',
  'CLEVERTAP_TOKEN',
  'WALLET_CONNECT_PROJECT_ID',
  'AUTH0_CLIENT_ID',
  'ALCHEMY_ETHEREUM_API_KEY',
  'ALCHEMY_ARBITRUM_API_KEY',
  'ALCHEMY_OPTIMISM_API_KEY',
  'ALCHEMY_POLYGON_POS_API_KEY',
  'ALCHEMY_BASE_API_KEY',
  'WEB3AUTH_CLIENT_ID',
] as const

export type ServiceKeyName = (typeof keyNames)[number]
type ServiceKeys = Partial<Record<ServiceKeyName, string>>

/**
 * MAINNET and BIDALI_URL are joined to the setting MAINNET_BIDALI_URL, whose value is filed under
 * the bare BIDALI_URL, so callers use one name on either network.
 */
const keysOf = (environment: string): ServiceKeys =>
  Object.fromEntries(keyNames.map((name) => [name, buildSetting(`${environment}_${name}`)]))

export const serviceKeysByNetwork: Readonly<Record<string, ServiceKeys>> = {
  alfajores: keysOf('ALFAJORES'),
  mainnet: keysOf('MAINNET'),
}
