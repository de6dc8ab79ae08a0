import { expect, type Page } from '@playwright/test'
import { expectStored } from './storage'

/** Walks from a tab to the points' history, which must read as given, the newest first. */
export async function expectPointsHistory(page: Page, balance: number, rows: RegExp[]) {
  await expectStored(page, { points: { pendingPointsEvents: [] } })
  await page.getByTestId('Tab/Discover').click()
  await page.getByTestId('PointsDiscoverCard').click()
  const intro = page.getByTestId('PointsIntro/Start')
  await intro.or(page.getByTestId('PointsBalance')).waitFor()
  if (await intro.isVisible()) await intro.click()
  await expect(page.getByTestId('PointsBalance')).toHaveAccessibleName(String(balance))
  await page.getByTestId('PointsActivityButton').click()
  await expect(page.getByTestId('PointsHistoryList').getByTestId(/-\d+$/)).toHaveText(rows)
}
