import type { Locator } from '@playwright/test'
import { outlastDoubleTap } from './guide'
import { givePin } from './pin'
import { expect, test } from './test'

const WINDOW = 1440
const COLUMN = 430

test.use({ viewport: { width: WINDOW, height: 800 } })

const expectInColumn = (part: Locator, window = WINDOW) =>
  expect(async () => {
    await expect(part).toBeInViewport()
    const { x, width } = (await part.boundingBox())!
    expect(x).toBeGreaterThanOrEqual((window - COLUMN) / 2)
    expect(x + width).toBeLessThanOrEqual((window + COLUMN) / 2)
  }).toPass({ timeout: 10_000 })

test('screens, sheets and dialogs stand in one column', async ({ wallet: { page } }) => {
  const settings = page.getByTestId('WalletHome/SettingsGearButton').filter({ visible: true })
  await expectInColumn(settings)
  await settings.click()
  await page.getByTestId('SettingsMenu/Security').click()
  await page.getByTestId('RecoveryPhrase').click()
  await givePin(page)
  await page.getByTestId('SetUpAccountKey').click()

  // These pages are as wide as the app takes its window to be, also after that has changed.
  const next = async () => {
    await page.getByTestId('Education/progressButton').click()
    await outlastDoubleTap(page)
  }
  await next()
  await page.setViewportSize({ width: 900, height: 800 })
  await next()
  await expectInColumn(page.getByRole('heading', { name: 'Write it down' }), 900)
  await page.setViewportSize({ width: WINDOW, height: 800 })
  await next()
  await next()

  await page.getByRole('button', { name: 'Cancel' }).click()
  await expectInColumn(page.getByTestId('Modal/Backdrop'))

  await page.reload()
  await settings.click()
  await page.getByTestId('SettingsMenu/Security').click()
  await page.getByTestId('DeleteAccount').click()
  await expectInColumn(page.getByTestId('DeleteAccountBottomSheet'))
})
