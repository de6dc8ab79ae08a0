/*
 * Gathers the keys in one object, read once when the module loads, so changed settings need a
 * restart. The `satisfies` clause demands an entry for each network except 'celo-alfajores': a new
 * `NetworkId` does not compile until it has one.
 */
import type { NetworkId } from './tokens'

/**
 * The cast merely tells the compiler the loader's type; nothing checks it at run time.
 */
const { loadSettings } = require('../config/load') as {
  loadSettings: (name: string) => Record<string, string>
}

const settings = loadSettings('local')

/** The made-up keys of the default build, read from its settings; the services refuse any other. */
export const keys = {
  rpc: {
    'ethereum-sepolia': settings.ALFAJORES_ALCHEMY_ETHEREUM_API_KEY,
    'arbitrum-sepolia': settings.ALFAJORES_ALCHEMY_ARBITRUM_API_KEY,
    'op-sepolia': settings.ALFAJORES_ALCHEMY_OPTIMISM_API_KEY,
    'polygon-pos-amoy': settings.ALFAJORES_ALCHEMY_POLYGON_POS_API_KEY,
    'base-sepolia': settings.ALFAJORES_ALCHEMY_BASE_API_KEY,
  } satisfies Record<Exclude<NetworkId, 'celo-alfajores'>, string | undefined>,
  giftCards: new URL(settings.ALFAJORES_BIDALI_URL!).searchParams.get('key'),
  helpDesk: settings.ALFAJORES_ZENDESK_API_KEY,
  signInClient: settings.ALFAJORES_AUTH0_CLIENT_ID,
  keyNetworkClient: settings.ALFAJORES_WEB3AUTH_CLIENT_ID,
  registryName: settings.APP_REGISTRY_NAME!,
}
