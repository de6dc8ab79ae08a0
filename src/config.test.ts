import { loadSettings } from '../config/load'

let mockArguments: Record<string, string> = {}
jest.mock('expo-crypto', () => ({})) // can't be loaded again and again
jest.mock('src/platform/launchArguments', () => ({ launchArguments: () => mockArguments }))

/** The values of a build with these settings, beside those of a file of config/. */
function build(settings: Record<string, string>, file = 'local') {
  jest.resetModules()
  globalThis.zentavoSettings = { ...loadSettings(file), ...settings }
  return {
    ...(require('src/config') as typeof import('src/config')),
    ...(require('src/web3/networkConfig') as typeof import('src/web3/networkConfig')),
  }
}

beforeEach(() => {
  mockArguments = {}
  jest.spyOn(console, 'info').mockImplementation(() => {})
})

test('a build without a setting that it needs, or with half a word for a switch, does not start', () => {
  expect(() => build({ AUTH0_DOMAIN: '' })).toThrow('Missing Config value for AUTH0_DOMAIN')
  expect(() => build({ IS_E2E: 'yes' })).toThrow("Unable to parse 'yes' as boolean")
  expect(build({ FIREBASE_ENABLED: '' }).FIREBASE_ENABLED).toBe(true)
  expect(build({ FIREBASE_ENABLED: ' False ' }).FIREBASE_ENABLED).toBe(false)
})

test('lists name what is on, and an empty one is not a missing one', () => {
  expect(build({}).ENABLED_QUICK_ACTIONS).toHaveLength(5)
  expect(build({ ENABLED_QUICK_ACTIONS: '' }).ENABLED_QUICK_ACTIONS).toEqual([])
  expect(build({ ENABLED_QUICK_ACTIONS: 'Swap,Fly,Send' }).ENABLED_QUICK_ACTIONS).toEqual([
    'Swap',
    'Send',
  ])
  const enabled = (settings: Record<string, string>) =>
    Object.entries(
      build({ ONBOARDING_FEATURES_ENABLED: 'PhoneVerification', ...settings })
        .ONBOARDING_FEATURES_ENABLED
    )
      .filter(([, isEnabled]) => isEnabled)
      .map(([name]) => name)
  mockArguments = { onboardingOverrides: 'EnableBiometry,ProtectWallet' }
  expect(enabled({})).toEqual(['PhoneVerification'])
  expect(enabled({ IS_E2E: 'true' })).toEqual(['EnableBiometry', 'ProtectWallet'])
})

test('a build serves the main networks or the test networks, but knows both', () => {
  const main = build({ DEFAULT_TESTNET: 'mainnet', MAINNET_API_URL: 'https://api.example' })
  expect(main.networkConfig).toMatchObject({
    networkId: '42220',
    defaultNetworkId: 'celo-mainnet',
    getSwapQuoteUrl: 'https://api.example/getSwapQuote',
    internalRpcUrl: { arbitrum: 'https://api.example/rpc/arbitrum-one' },
    setRegistrationPropertiesAuth: { domain: { chainId: 42220 } },
  })
  expect(main.TORUS_NETWORK).toBe('sapphire_mainnet')

  const test = build({ MAINNET_API_URL: 'https://api.example' })
  expect(test.networkConfig).toMatchObject({
    networkId: '44787',
    getSwapQuoteUrl: 'https://api.example/getSwapQuote',
  })
  expect(test.walletConnectChainIdToNetworkId['eip155:42220']).toBe('celo-mainnet')
  expect(test.walletConnectChainIdToNetwork['eip155:84532']).toBe('base')
  expect(() => build({ DEFAULT_TESTNET: 'moon' })).toThrow('DEFAULT_TESTNET')
})

test.each([
  ['local', 'ALFAJORES'],
  ['testnets', 'ALFAJORES'],
  ['mainnets', 'MAINNET'],
])('%s.env has a node for each network, and a line for its key', (name, environment) => {
  const { networkConfig } = build({ AUTH0_DOMAIN: 'sign-in.example' }, name)
  const nodes = Object.entries(networkConfig.alchemyRpcUrl)
  expect(nodes.filter(([, url]) => !/^https?:/.test(url))).toEqual([])
  const keys = nodes.map(
    ([network]) => `${environment}_ALCHEMY_${network.toUpperCase().replaceAll('-', '_')}_API_KEY`
  )
  expect(Object.keys(loadSettings(name))).toEqual(expect.arrayContaining(keys))
})
