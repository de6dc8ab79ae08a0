import { createWallet } from './createWallet'
import { expect, test } from './test'

interface Sent {
  event?: string
  name?: string
  anonymousId: string
  properties: Record<string, unknown>
}

test('what the user does arrives at the analytics service, with what is known of them', async ({
  page,
  services,
}) => {
  const read = async (path: string) => (await fetch(`${services.urls.test}${path}`)).json()
  // The client sends what it has gathered every half minute.
  await page.clock.install()
  await page.goto('/')
  await page.getByText('Create new wallet').click()
  await expect(page.getByText('Accept', { exact: true })).toBeVisible()

  let events: Sent[] = []
  await expect(async () => {
    await page.clock.fastForward(31_000)
    events = await read('/analytics')
    expect(events.map(({ event, name }) => event ?? name)).toContain('create_account_start')
  }).toPass()

  const launched = events.find(({ event }) => event === 'app_launched')
  expect(launched?.properties).toMatchObject({
    deviceWidth: 390,
    language: 'en-US',
    sAppBundleId: 'app.zentavo.local',
    sAppBuildNumber: '1',
    sTotalBaseSepoliaBalanceUsd: 0, // so the experiments service has named all networks in time
    deviceInfo: { AppName: 'Zentavo' },
  })
  const created = events.find(({ event }) => event === 'create_account_start')
  expect(created?.properties).toMatchObject({
    sessionId: launched?.properties.sessionId,
    sCurrentScreenId: 'Welcome',
  })
  // Both services know the installation by one id.
  const [exposure] = await read('/experimentEvents')
  expect(exposure.user.customIDs.stableID).toBe(launched?.anonymousId)
})

test('a gate that opens changes the screen at the next start', async ({ page, services }) => {
  const setGate = (isOpen: boolean) =>
    fetch(`${services.urls.test}/gates`, {
      method: 'POST',
      body: JSON.stringify({ show_points: isOpen }),
    })
  const terms = async () => {
    await page.goto('/')
    await page.getByText('Create new wallet').click()
    await page.getByText('Accept', { exact: true }).waitFor()
    return page.getByText(/points/i)
  }
  await setGate(false)
  await expect(await terms()).toHaveCount(0)
  await setGate(true)
  await expect(await terms()).not.toHaveCount(0)
})

test('neither a network nor a device that answers nothing keeps the first screen away', async ({
  page,
  services,
}) => {
  await page.addInitScript(() => {
    navigator.storage.estimate = () => new Promise(() => {})
  })
  await page.route(`${services.urls.base}/**`, () => {}) // neither an answer nor an error
  await page.goto('/')
  await expect(page.getByText('Create new wallet')).toBeVisible({ timeout: 5000 })
  await page.getByText('Create new wallet').click()
  await expect(page.getByText('Accept', { exact: true })).toBeVisible()
})

test('clients whose code arrives late catch up: all networks count, and no event is lost', async ({
  page,
  services,
}) => {
  const clients = /\/(index|analyticsSdk)-\w+\.js$/
  await page.route(clients, (route) => route.abort())
  await page.clock.install()
  const registered = page.waitForRequest(
    (request) => !!request.postData()?.includes('userBalances')
  )
  await createWallet(page)
  const { address } = (await registered).postDataJSON().variables
  await page.getByTestId('Tab/Wallet').click()
  const total = page.getByTestId('TotalTokenBalance')
  await expect(total).toHaveText(/^\$\d{1,3}\.00$/) // without its configuration the app knows Celo alone

  const asked = page.waitForRequest(/\/initialize/)
  await page.unroute(clients)
  await page.clock.fastForward(10_000)
  await asked
  await expect(total).toHaveText('$1,906.00')
  await expect(async () => {
    await page.clock.fastForward(31_000)
    const read = async (path: string) => (await fetch(`${services.urls.test}${path}`)).json()
    const events: Sent[] = await read('/analytics')
    const own = events.filter(({ properties }) => properties?.userAddress === address)
    expect(own.map(({ event }) => event)).toContain('initialize_account_complete')
    expect(JSON.stringify(await read('/experimentEvents'))).toContain(address)
  }).toPass()
})
