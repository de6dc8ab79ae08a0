/*
 * Runs the experiments client against a local server that plays the service, and checks what gates
 * and configs say before, during and after its answers. The tests set the server's gates and
 * configs, start the client and read through src/statsig. They share one client and what it has
 * stored, so their order matters: the first needs a client that has not started, the second one
 * that has fetched nothing, and the last stops the server.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { startVendors } from 'services/vendors/startVendors'
import { StatsigFeatureGates } from 'src/statsig/types'

const { ALLOW_HOOKS_PREVIEW, SHOW_POINTS, SHOW_ONBOARDING_PHONE_VERIFICATION } = StatsigFeatureGates

/**
 * The prefix mock lets the hoisted factory below refer to this variable. It is read at each call,
 * so a test can assign new arguments without loading the modules again.
 */
let mockArguments: Record<string, string> = {}
jest.mock('src/platform/launchArguments', () => ({ launchArguments: () => mockArguments }))

let vendors: Awaited<ReturnType<typeof startVendors>>
let statsig: typeof import('src/statsig')
let experiments: typeof import('src/platform/experiments').experiments
let swapConfig: typeof import('src/statsig/constants').DynamicConfigs['swap_config']
let appConfig: typeof import('src/statsig/constants').DynamicConfigs['app_config']

beforeAll(async () => {
  vendors = await startVendors()
  // Has to precede the imports below: constants.ts works out its addresses and default network
  // while it loads, so settings made later would not reach them.
  globalThis.zentavoSettings = { ...vendors.settings, LOGGER_LEVEL: 'error' }
  statsig = await import('src/statsig')
  experiments = (await import('src/platform/experiments')).experiments
  const { DynamicConfigs } = await import('src/statsig/constants')
  ;({ swap_config: swapConfig, app_config: appConfig } = DynamicConfigs)
})

afterAll(() => vendors.stop())

const user = (userID?: string) => ({ userID, custom: {} })

/** What every start of the app does. */
const startClient = (timeLimit = 5000) =>
  experiments.start({
    key: 'client-test',
    user: user('0xabc'),
    stableId: 'installation',
    environment: { tier: 'development' },
    isLocal: false,
    timeLimit,
    accepts: statsig.areUsableConfigs,
  })

/** A start that had what an earlier one fetched goes on before the service has answered. */
async function startAndHear() {
  // Noted before the start, so that an answer which arrives while startClient is still awaited
  // counts as newer too.
  const before = experiments.version()
  await startClient()
  await waitFor(() => expect(experiments.version()).toBeGreaterThan(before))
}

function expectBuiltInDefaults() {
  expect(statsig.getFeatureGate(SHOW_POINTS)).toBe(false)
  expect(statsig.getFeatureGate(ALLOW_HOOKS_PREVIEW)).toBe(true)
  expect(statsig.getFeatureGate(SHOW_ONBOARDING_PHONE_VERIFICATION)).toBe(true)
  expect(statsig.getDynamicConfigParams(swapConfig)).toEqual(swapConfig.defaultValues)
  expect(statsig.getMultichainFeatures().showSend).toEqual(['celo-alfajores'])
  expect(statsig.areNetworksKnown()).toBe(false)
}

test('built-in defaults hold before the client has started, which the log tells once', async () => {
  const { Logger } = await import('src/utils/Logger')
  const warn = jest.spyOn(Logger, 'warn')
  // Each pass reads three gates and two configs that fail, 50 reads in all, yet two warnings come
  // out. warnOnce keys on message and error, not on the name, so the first gate and the first
  // config speak for the others.
  for (let drawing = 0; drawing < 10; drawing++) expectBuiltInDefaults()
  expect(warn.mock.calls).toEqual([
    ['Statsig', 'Error getting feature gate', SHOW_POINTS, expect.any(Error)],
    ['Statsig', 'Error getting params for dynamic config', 'swap_config', expect.any(Error)],
  ])
  warn.mockRestore()
})

test('a start waits for a slow service only so long, and takes its answer when it comes', async () => {
  await vendors.post('/test/gates', { show_points: true })
  // 800 ms is well beyond the limit of 100 ms given to startClient, so the defaults are read while
  // the request is still under way.
  vendors.server.overrideNext('/statsig/v1/initialize', { delay: 800 })
  await startClient(100)
  expectBuiltInDefaults()
  await waitFor(() => expect(statsig.getFeatureGate(SHOW_POINTS)).toBe(true))
  expect(statsig.areNetworksKnown()).toBe(true)
})

test('the service decides; what it leaves out or gets wrong keeps its default', async () => {
  await vendors.post('/test/gates', { show_points: false, allow_hooks_preview: false })
  await vendors.post('/test/configs', {
    swap_config: { maxSlippagePercentage: 0.5, enableAppFee: true, unknown: 1 },
    multi_chain_features: { showSend: ['celo-mainnet', 'base-mainnet', 'celo-testnet'] },
    app_config: { links: { faq: '', privacy: 7, other: 'https://a.example' } },
  })
  await startAndHear()
  const { links } = statsig.getDynamicConfigParams(appConfig)
  // The empty faq stays because it is a text, while the number for privacy falls back to its
  // default. Inside a nested record an unknown field such as other survives; at the top level, as
  // with unknown in swap_config below, it is dropped.
  expect(links).toEqual({ ...appConfig.defaultValues.links, faq: '', other: 'https://a.example' })
  expect(statsig.getFeatureGate(SHOW_POINTS)).toBe(false)
  expect(statsig.getFeatureGate(ALLOW_HOOKS_PREVIEW)).toBe(false)
  expect(statsig.getDynamicConfigParams(swapConfig)).toEqual({
    maxSlippagePercentage: '0.3', // a number is no text
    enableAppFee: true,
    popularTokenIds: [],
  })
  expect(statsig.getMultichainFeatures()).toMatchObject({
    showSend: ['celo-mainnet', 'base-mainnet'],
    showSwap: ['celo-alfajores'],
  })
})

test('a later start waits for no answer; what shows is drawn anew when it comes', async () => {
  const { useFeatureGate } = await import('src/statsig/hooks')
  await vendors.post('/test/gates', { show_points: true })
  vendors.server.overrideNext('/statsig/v1/initialize', { delay: 800 })
  // The stored answer of the test before has show_points closed, hence the false below. If the
  // start waited for the answer, due after 800 ms, the gate would already be open at the first
  // drawing.
  await startClient(60_000)
  const { result } = renderHook(() => useFeatureGate(SHOW_POINTS))
  expect(result.current).toBe(false)
  await waitFor(() => expect(result.current).toBe(true))
})

test('a user update brings new values; a failed one leaves the old', async () => {
  await vendors.post('/test/gates', { show_points: false })
  await startAndHear()
  await vendors.post('/test/gates', { show_points: true })
  await experiments.updateUser(user('0xdef'))
  expect(statsig.getFeatureGate(SHOW_POINTS)).toBe(true)

  await vendors.post('/test/gates', { show_points: false })
  // The server now holds false, so a gate that still reads true shows that the failed update left
  // the old values alone.
  vendors.server.overrideNext('/statsig/v1/initialize', { status: 400 })
  await expect(experiments.updateUser(user('0x123'))).rejects.toThrow('no values')
  expect(statsig.getFeatureGate(SHOW_POINTS)).toBe(true)
})

const networks = { show_everything: { value: { showBalances: ['celo-mainnet'] } } }

// The config with the word 'all' is not multi_chain_features: areUsableConfigs goes by the field
// name showBalances, whatever the config is called. An empty list of configs would pass that
// function, since every() is true of nothing, so the client itself has to turn it down.
test.each<[string, unknown]>([
  ['no configs', { feature_gates: {}, has_updates: true }],
  ['an empty list of them', { feature_gates: {}, dynamic_configs: {}, has_updates: true }],
  ['no gates', { dynamic_configs: networks, has_updates: true }],
  [
    'a word for a list of networks',
    {
      feature_gates: {},
      dynamic_configs: { hidden: { value: { showBalances: 'all' } } },
      has_updates: true,
    },
  ],
  ['a page', '<html>Log in</html>'],
])('an answer with %s replaces no good one, at the next start neither', async (_, body) => {
  await vendors.post('/test/gates', { show_points: true })
  await vendors.post('/test/configs', {
    multi_chain_features: { showBalances: ['celo-mainnet', 'base-mainnet'] },
  })
  await startAndHear()
  await experiments.updateUser(user('0xabc'))
  const expectGoodOne = () => {
    expect(statsig.getMultichainFeatures().showBalances).toEqual(['celo-mainnet', 'base-mainnet'])
    expect(statsig.getFeatureGate(SHOW_POINTS)).toBe(true)
  }
  expectGoodOne()

  // More than the client's tries, also those of earlier starts.
  for (let time = 0; time < 20; time++) {
    vendors.server.overrideNext('/statsig/v1/initialize', { body })
  }
  // It fails, unless the good answer came within this very millisecond.
  await experiments.updateUser(user('0xabc')).catch(() => {})
  expectGoodOne()
  vendors.server.reset()

  const before = experiments.version()
  // The delay makes sure that what is read right after the start comes from storage, which shows
  // that no bad answer was kept there.
  vendors.server.overrideNext('/statsig/v1/initialize', { delay: 800 })
  await startClient()
  expectGoodOne()
  await waitFor(() => expect(experiments.version()).toBeGreaterThan(before))
})

test('launch arguments open and close gates, whatever the service says', async () => {
  await startClient()
  experiments.overrideGate('show_nft_reward', true)
  // Only the exact word true opens a gate: TRUE closes show_positions, and app_review without a
  // value is closed as well. The override of show_nft_reward set above is gone, because the setup
  // first removes what was there.
  mockArguments = { statsigGateOverrides: 'show_points=true,show_positions=TRUE,app_review' }
  statsig.setupOverridesFromLaunchArgs()
  const { SHOW_POSITIONS, APP_REVIEW, SHOW_NFT_REWARD } = StatsigFeatureGates
  expect(
    [SHOW_POINTS, SHOW_POSITIONS, APP_REVIEW, SHOW_NFT_REWARD].map(statsig.getFeatureGate)
  ).toEqual([true, false, false, false])
  mockArguments = {}
  statsig.setupOverridesFromLaunchArgs()
  // With the overrides removed the service's own answer shows again, so the false above came from
  // TRUE and not from the service.
  expect(statsig.getFeatureGate(SHOW_POSITIONS)).toBe(true)
})

test('without a connection a start goes on at once with what an earlier one fetched', async () => {
  await vendors.post('/test/gates', { show_points: true })
  await startAndHear()
  await vendors.stop()
  // The spy lets the calls through, so they fail at the stopped server and are merely counted.
  const request = jest.spyOn(globalThis, 'fetch')
  await startClient()
  const tries = request.mock.calls.filter(([url]) => String(url).includes('/initialize'))
  expect(tries).toHaveLength(1) // the client itself goes on trying for seconds
  expect(statsig.getFeatureGate(SHOW_POINTS)).toBe(true)
})
