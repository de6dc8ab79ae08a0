/*
 * Runs the app against locally started vendors while the test holds back the browser's storage
 * estimate. An event tracked later must arrive without waiting for it, and the launch event must
 * follow once the estimate is there.
 */
import { waitFor } from '@testing-library/react'
import { startVendors } from 'services/vendors/startVendors'
import { AppEvents, HomeEvents } from 'src/analytics/Events'

let vendors: Awaited<ReturnType<typeof startVendors>>
beforeAll(async () => {
  vendors = await startVendors()
  // Must be set before the app's modules load, which is why the test imports them dynamically in
  // its body.
  globalThis.zentavoSettings = { ...vendors.settings, LOGGER_LEVEL: 'error' }
})
afterAll(() => vendors.stop())

test("only the event of the launch waits for a slow device's facts", async () => {
  // Does nothing until the app asks for an estimate; from then on it resolves that promise.
  let tellSpace = (_: StorageEstimate) => {}
  const estimate = () => new Promise<StorageEstimate>((resolve) => (tellSpace = resolve))
  Object.defineProperty(navigator, 'storage', { value: { estimate } })
  const { AppAnalytics } = await import('src/analytics/AppAnalytics')
  const arrived = async () => {
    await AppAnalytics.reset() // sends what the device still holds
    const all: { event?: string; properties: object }[] = await vendors.read('/test/analytics')
    return all.filter(({ event }) => /app_launched|notification_center/.test(event ?? ''))
  }

  AppAnalytics.startSession(AppEvents.app_launched, { language: 'en-US' })
  AppAnalytics.track(HomeEvents.notification_center_opened, { notificationsCount: 0 })
  await import('src/root/store') // starts the app
  await waitFor(async () => expect(await arrived()).toHaveLength(1))
  expect(await arrived()).toMatchObject([{ event: 'notification_center_opened' }])

  tellSpace({ quota: 7_000_000, usage: 1 })
  await waitFor(async () => expect(await arrived()).toHaveLength(2))
  // Second in the list because it arrived last, though it was started first.
  expect((await arrived())[1]).toMatchObject({
    event: 'app_launched',
    properties: { language: 'en-US', deviceInfo: { TotalDiskCapacity: 7_000_000 } },
  })
})
