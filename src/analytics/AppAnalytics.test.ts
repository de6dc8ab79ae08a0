import { waitFor } from '@testing-library/react'
import { DeviceEventEmitter } from 'react-native'
import { startVendors } from 'services/vendors/startVendors'
import { AppEvents, HomeEvents, SettingsEvents } from 'src/analytics/Events'
import { Screens } from 'src/navigator/Screens'

interface Sent {
  type: 'track' | 'screen' | 'identify'
  event?: string
  name?: string
  userId?: string
  anonymousId: string
  properties: Record<string, unknown>
  traits: Record<string, unknown>
}

// The whole app without its screens: loading the store starts it.
let vendors: Awaited<ReturnType<typeof startVendors>>
let AppAnalytics: typeof import('src/analytics/AppAnalytics').AppAnalytics
let setAnalyticsEnabled: typeof import('src/app/actions').setAnalyticsEnabled
let setAccount: typeof import('src/web3/actions').setAccount
let setTokenBalances: typeof import('src/tokens/slice').setTokenBalances
let store: typeof import('src/root/store').store

beforeAll(async () => {
  vendors = await startVendors()
  globalThis.zentavoSettings = { ...vendors.settings, LOGGER_LEVEL: 'error' }
  AppAnalytics = (await import('src/analytics/AppAnalytics')).AppAnalytics
})
afterAll(() => vendors.stop())

async function startApp() {
  store = (await import('src/root/store')).store
  const { waitUntilSagasFinishLoading } = await import('src/root/rootSaga')
  await waitUntilSagasFinishLoading()
  const { splashScreen } = await import('src/platform/splashScreen')
  splashScreen.hide() // the first screen is there
  ;({ setAnalyticsEnabled } = await import('src/app/actions'))
  ;({ setAccount } = await import('src/web3/actions'))
  ;({ setTokenBalances } = await import('src/tokens/slice'))
}

/** What has arrived at the service of events and screens of these names. The running app sends others too. */
async function arrived(...names: string[]): Promise<Sent[]> {
  await AppAnalytics.reset() // sends what the device still holds
  const all: Sent[] = await vendors.read('/test/analytics')
  return all.filter(({ type, event, name }) => names.includes(event ?? name ?? type))
}

test('events made before the client is ready arrive in their order, with all that is known by then', async () => {
  AppAnalytics.track(AppEvents.app_launched, { language: 'en-US', celoNetwork: 'mine' } as never)
  AppAnalytics.track(HomeEvents.notification_center_opened, { notificationsCount: 0 })
  expect(AppAnalytics.getSessionId()).toBe('')
  const startedAt = Date.now()
  await startApp()

  const events = () => arrived('app_launched', 'notification_center_opened')
  await waitFor(async () => expect(await events()).toHaveLength(2))
  const [launched, opened] = await events()
  expect(launched).toMatchObject({
    event: 'app_launched',
    properties: {
      language: 'en-US',
      celoNetwork: 'mine',
      sessionId: expect.stringMatching(/^[0-9a-f]{64}$/),
      sAppBundleId: 'app.zentavo.local',
      sTotalBalanceUsd: 0,
      statsigEnvironment: { tier: 'development' },
    },
  })
  expect(launched!.properties.timestamp).toBeGreaterThan(startedAt)
  expect(opened!.event).toBe('notification_center_opened')
})

test('nothing is recorded while the user has analytics off', async () => {
  AppAnalytics.page(Screens.Welcome)
  store.dispatch(setAnalyticsEnabled(false))
  AppAnalytics.page(Screens.Language)
  AppAnalytics.track(SettingsEvents.tos_view)
  AppAnalytics.identify('0xoff', { accountAddress: '0xoff', walletAddress: '0xoff' })
  store.dispatch(setAnalyticsEnabled(true))
  AppAnalytics.page(Screens.Invite)

  await waitFor(async () => expect(await arrived('Invite')).toHaveLength(1))
  expect(await arrived('Language', 'tos_view', 'identify')).toEqual([])
  expect((await arrived('Invite'))[0]!.properties).toMatchObject({
    sCurrentScreenId: 'Invite',
    sPrevScreenId: 'Welcome',
  })
})

test('the user is identified when something about them has changed, also after a failure', async () => {
  store.dispatch(setAccount('0xabc'))
  await waitFor(async () => expect(await arrived('identify')).toHaveLength(1))
  store.dispatch({ type: 'nothing of interest' })

  const broken = { 'celo-alfajores:0x1': null } as never
  store.dispatch(setTokenBalances(broken))
  store.dispatch(setTokenBalances({}))
  store.dispatch(setAccount('0xdef'))
  await waitFor(async () => expect(await arrived('identify')).toHaveLength(2))
  const [first, second] = await arrived('identify')
  expect(first).toMatchObject({ userId: '0xabc', traits: { accountAddress: '0xabc' } })
  expect(first!.traits).not.toHaveProperty('language') // none is chosen yet
  expect(second!.userId).toBe('0xdef')
  expect(second!.anonymousId).not.toBe(first!.anonymousId) // there was a reset in between
})

test('who removes the wallet is forgotten before the app restarts', async () => {
  const user = () =>
    Object.entries<string>(localStorage).find(([name]) => name.endsWith('-userInfo'))![1]
  store.dispatch(setAccount('0xfed'))
  await waitFor(() => expect(user()).toContain('0xfed'))
  await AppAnalytics.reset()
  expect(user()).not.toContain('0xfed')
})

test('a link that opens the app leaves its secret neither at the service nor on the device', async () => {
  // The way in which the client's native half tells of it
  DeviceEventEmitter.emit('on-store-action', {
    type: 'add-deepLink-data',
    payload: {
      url: 'zentavo://wallet/jumpstart/0x5ec1e7/celo-mainnet',
      referring_application: 'browser',
    },
  })
  await waitFor(async () => expect(await arrived('Deep Link Opened')).toHaveLength(1))
  expect((await arrived('Deep Link Opened'))[0]!.properties).toEqual({
    url: 'zentavo://wallet/jumpstart',
    referring_application: 'browser',
  })
  expect(JSON.stringify({ ...localStorage })).not.toContain('5ec1e7')
})

test('a blocked service costs few requests and little storage, and gets the latest events later', async () => {
  const { fetch } = globalThis
  let tries = 0
  globalThis.fetch = async (address, options) => {
    if (!String(address).startsWith(vendors.settings.SEGMENT_API_URL))
      return fetch(address, options)
    tries++
    throw new TypeError('Failed to fetch')
  }
  const stored = () => {
    const [, text] = Object.entries<string>(localStorage).find(([name]) => /-events$/.test(name))!
    return JSON.parse(text).events
  }
  for (let round = 1; round <= 4; round++) {
    for (let each = 0; each < 150; each++)
      AppAnalytics.page(Screens.Support, { round, text: 'x'.repeat(1000) })
    await waitFor(() => expect(stored().at(-1)?.properties).toMatchObject({ round }))
    await AppAnalytics.reset()
  }
  await waitFor(() => expect(stored().length).toBeLessThanOrEqual(300))
  expect(stored().length).toBeGreaterThan(200)
  expect(tries).toBeLessThan(4)

  globalThis.fetch = fetch
  const soon = Date.now() + 3_600_000
  jest.spyOn(Date, 'now').mockReturnValue(soon)
  expect((await arrived('Support')).at(-1)!.properties.round).toBe(4)
  await waitFor(() => expect(stored()).toEqual([]))
  jest.restoreAllMocks()
})
