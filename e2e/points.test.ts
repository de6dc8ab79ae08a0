import { pointsService } from '../services/api/points'
import { givePin } from './pin'
import { expectPointsHistory } from './points'
import { readState } from './storage'
import { expect, test } from './test'

test('points wait through a dead network and a restart, and then count once', async ({
  page,
  openWallet,
  services,
}) => {
  await page.route('**/trackPointsEvent', (route) => route.abort('internetdisconnected'))
  const { address } = await openWallet()

  await page.getByTestId('Tab/Discover').click()
  await page.getByTestId('PointsDiscoverCard').click()
  await page.getByTestId('PointsIntro/Start').click()
  await page.getByTestId('ActivityCard/swap').click()
  await page.getByText('Start a swap').click()
  for (const [side, name] of [
    ['From', 'Celo Dollar'],
    ['To', 'Celo Euro'],
  ] as const) {
    await page.getByTestId(`SwapScreen/${side}/Token`).click()
    await page.getByTestId('TokenBottomSheet').getByText(name).filter({ visible: true }).click()
    await expect(page.getByRole('dialog')).toHaveCount(0)
  }
  await page.getByTestId('SwapScreen/From/Input').fill('5')
  await page.getByTestId('SwapScreen/Confirm').click()
  await givePin(page)
  const waiting = [{ event: { activityId: 'create-wallet' } }, { event: { activityId: 'swap' } }]
  await expect(async () => {
    const { points } = JSON.parse(await readState(page))
    expect(points.pendingPointsEvents.slice(0, 2)).toMatchObject(waiting)
  }).toPass()
  expect(services.use(pointsService).activitiesOf(address)).toEqual([])

  await page.unroute('**/trackPointsEvent')
  await page.reload()
  await expectPointsHistory(page, 50, [/cUSD to cEUR\+30/, /Wallet holder.*\+20/])
})

test('the history loads on as it is scrolled, also after a page has failed', async ({
  page,
  openWallet,
}) => {
  const record = (index: number) => ({
    activityId: 'create-wallet',
    pointsAmount: index,
    createdAt: new Date(Date.UTC(2024, 0, 31 - index)).toISOString(),
  })
  const firstPage = { data: [...Array(10).keys()].map(record), hasNextPage: true }
  const laterAnswers = [{ status: 500 }, { json: { data: [record(10)], hasNextPage: false } }]
  await page.route('**/getPointsHistory?*', (route) => {
    const url = route.request().url()
    if (url.endsWith('&next')) return route.fulfill(laterAnswers.shift())
    return route.fulfill({ json: { ...firstPage, nextPageUrl: `${url}&next` } })
  })
  await openWallet({ funded: false, state: { points: { introHasBeenDismissed: true } } })
  await page.getByTestId('Tab/Discover').click()
  await page.getByTestId('PointsDiscoverCard').click()
  await page.getByTestId('PointsActivityButton').click()

  const list = page.getByTestId('PointsHistoryList')
  await list.getByText('+3').hover()
  const refresh = page.getByTestId('PointsHistoryBottomSheet/ErrorBanner').getByText('Refresh')
  await expect(async () => {
    await page.mouse.wheel(0, 1000)
    await expect(refresh).toBeInViewport({ ratio: 1, timeout: 1000 })
  }).toPass({ timeout: 30_000 })
  await refresh.click()
  await expect(list.getByTestId(/-\d+$/)).toHaveCount(11)
})
