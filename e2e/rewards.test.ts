import { control } from 'testing/control'
import { chainOf } from './chain'
import { givePin } from './pin'
import { expectStored } from './storage'
import { expect, test } from './test'

test('a reward shows on Discover, is claimed from the wallet tab, and arrives on the chain', async ({
  page,
  services,
  wallet: { address },
}) => {
  await control(services, '/pools/reward', { address, appId: 'harbor', amount: '2.5' })
  await page.reload()
  const card = page.getByTestId('DappShortcutsRewards/Card')
  await page.getByTestId('Tab/Discover').click()
  await page.getByRole('button', { name: 'Your rewards' }).click()
  await card.waitFor()
  await page.getByRole('button', { name: 'Back' }).click()
  await expect(card).toHaveCount(0)

  await page.getByTestId('Tab/Wallet').click()
  await page.getByRole('button', { name: 'Claim Rewards' }).click()
  await expect(card).toContainText('2.50 HBR')
  await card.getByRole('button', { name: 'Claim' }).click()
  await expect(page.getByText('Harbor would like to send a transaction.')).toBeVisible()
  await page.getByRole('button', { name: 'Allow' }).click()
  await givePin(page)

  await expect(card.getByRole('button', { name: 'Claimed' })).toBeDisabled()
  await expect(page.getByTestId('DappShortcutTransactionRequest')).toBeHidden()
  await expect.poll(() => chainOf(services, 'arbitrum-sepolia', address).balance('HBR')).toBe(2.5)
})

test("a link points the wallet at a developer's service until the banner is tapped", async ({
  page,
  services,
  wallet: _,
}) => {
  const banner = page.getByTestId('HooksPreviewModeBanner')
  const pools = page.getByTestId(/^PoolCard\//)
  async function preview(url: string) {
    page.once('dialog', (dialog) => dialog.accept())
    await page.goto(`/hooks/enablePreview?hooksApiUrl=${encodeURIComponent(url)}`)
    await expectStored(page, { positions: { previewApiUrl: url } })
  }

  const asked = page.waitForRequest(/getPositions\?developer=me/)
  await preview(`${services.urls.base}/api/hooks-api?developer=me`)
  await asked
  await expect(banner).toHaveCSS('background-color', 'rgb(26, 183, 117)')

  await preview(`${services.urls.base}/nowhere`)
  await expect(banner).toHaveCSS('background-color', 'rgb(201, 55, 23)')
  await page.getByTestId('Tab/Discover').click()
  await page.getByTestId('EarnEntrypoint').click()
  await page.getByRole('button', { name: 'Start Earning' }).click()
  await expect(page.getByText('Unable to load pools')).toBeVisible()

  await banner.getByRole('button').click()
  await expect(banner).toBeHidden()
  await expect(pools).toHaveCount(3)
})
