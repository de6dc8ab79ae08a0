/*
 * Tests the fetch of the remote configuration and its conversion against vendor services, whose
 * answers are set by a POST to `/test/remoteConfig`. Failures are made by overriding the next
 * reply on the fetch path. The tests share the service and the stored installation.
 */
import { startVendors } from 'services/vendors/startVendors'

let vendors: Awaited<ReturnType<typeof startVendors>>
let fetchRemoteConfigValues: typeof import('src/firebase/remoteConfig').fetchRemoteConfigValues

beforeAll(async () => {
  vendors = await startVendors()
  globalThis.zentavoSettings = vendors.settings
  fetchRemoteConfigValues = (await import('src/firebase/remoteConfig')).fetchRemoteConfigValues
})
afterAll(() => vendors.stop())

test('values come in the forms that the app keeps; what the service lacks has its default', async () => {
  // 0.05 becomes 5 percent, 'TRUE' counts as true, and the empty overrides become {}. The timeout
  // isn't posted, so its default of 30 is expected.
  await vendors.post('/test/remoteConfig', {
    priceImpactWarningThreshold: 0.05,
    sentryNetworkErrors: 'timeout,offline',
    coinbasePayEnabled: 'TRUE',
    celoNews: '{"readMoreUrl":"https://celo.example"}',
    fiatAccountSchemaCountryOverrides: '',
    celoEducationUri: 'https://learn.example',
    inviteRewardsVersion: 'v5',
  })
  expect(await fetchRemoteConfigValues()).toMatchObject({
    priceImpactWarningThreshold: 5,
    sentryNetworkErrors: ['timeout', 'offline'],
    coinbasePayEnabled: true,
    celoNews: { readMoreUrl: 'https://celo.example' },
    fiatAccountSchemaCountryOverrides: {},
    celoEducationUri: 'https://learn.example',
    inviteRewardsVersion: 'v5',
    networkTimeoutSeconds: 30,
    logPhoneNumberTypeEnabled: false,
  })
})

test('a text that should be JSON and is not fails the whole fetch', async () => {
  await vendors.post('/test/remoteConfig', { celoNews: 'soon' })
  await expect(fetchRemoteConfigValues()).rejects.toThrow(SyntaxError)
})

const PATH = '/firebase/v1/projects/zentavo-local/namespaces/firebase:fetch'

test("a gateway's error that comes as a success is no configuration", async () => {
  // Read as an empty configuration, such a reply could put the app back to its defaults.
  vendors.server.overrideNext(PATH, { body: { error: 'Upstream timed out' } })
  await expect(fetchRemoteConfigValues()).rejects.toThrow('Remote configuration')
})

test('a fetch without a connection fails, and the next one works again', async () => {
  // An empty text is read as '{}', which gives the {} expected below.
  await vendors.post('/test/remoteConfig', { celoNews: '' })
  vendors.server.overrideNext(PATH, { status: 503 })
  const token = () => JSON.parse(localStorage.getItem('firebaseInstallation')!).token
  // An installation has to be stored by now, or reading its token throws; the fetches of the
  // earlier tests come before. The token is kept to show that the failed fetch led to a new one.
  const refused = token()
  await expect(fetchRemoteConfigValues()).rejects.toThrow('503')
  expect(await fetchRemoteConfigValues()).toMatchObject({ celoNews: {} })
  expect(token()).not.toBe(refused)
})
