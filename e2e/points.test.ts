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
