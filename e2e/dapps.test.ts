import type { Page } from '@playwright/test'
import { control } from 'testing/control'
import { pressUntil, shown } from './pay'
import { givePin } from './pin'
import { expectStored } from './storage'
import { expect, test } from './test'

const PHONE_NUMBER = '+14155550123'

async function openDiscover(page: Page) {
  await expectStored(page, { dapps: { dappsWebViewEnabled: true } })
  await page.getByTestId('Tab/Discover').click()
}

test('a dapp is found, made a favourite that outlasts a restart, and opened', async ({
  wallet: { page, address },
}) => {
  await openDiscover(page)
  await page.getByText('Explore All').click()
  await shown(page, 'SearchInput').pressSequentially('adress')
  const rows = page.getByTestId('DappsScreen').getByTestId('DappCard')
  await expect(rows).toHaveText([/Tally/])
  await page.getByRole('button', { name: 'My Favorites: Tally' }).click()
  await page.getByText('View Favorites').click()
  await expectStored(page, { dapps: { favoriteDappIds: ['tally'] } })

  await page.reload()
  await page.getByTestId('Tab/Discover').click()
  await page.getByTestId('DappCard').first().getByRole('button').click()
  await expect(page.frameLocator('iframe').getByRole('heading')).toHaveText('tally')
  await expect(page.locator('iframe')).toHaveAttribute('src', new RegExp(`of=${address}$`))
})

test('a gift card is paid and another cancelled; no other site hears of the wallet', async ({
  openWallet,
  services,
}) => {
  const { page, address } = await openWallet({
    state: { account: { e164PhoneNumber: PHONE_NUMBER } },
  })
  const sent = async () =>
    Number(
      await services.chains['celo-alfajores'].request('eth_getTransactionCount', [
        address,
        'pending',
      ])
    )
  await openDiscover(page)
  await page.getByText('Gift Cards', { exact: true }).click()
  const shop = page.frameLocator('iframe')
  await expect(shop.getByText(`You have 100 CUSD. Airtime goes to ${PHONE_NUMBER}`)).toBeVisible()
  await expect(page.getByTestId('BidaliScreen/Loading')).toHaveCount(0)

  await shop.getByRole('button', { name: 'Groceries' }).click()
  await pressUntil(page, 'ConfirmButton', 'PincodeDisplay')
  await givePin(page)
  await expect(shop.getByText('Paid. Your code is')).toBeVisible()
  await expect(shop.getByText('You have 90 CUSD')).toBeVisible()

  await shop.getByRole('button', { name: 'Airtime' }).click()
  await page.getByTestId('ConfirmButton').waitFor()
  await page.getByRole('button', { name: /back/i }).last().click()
  await expect(shop.getByText('Cancelled')).toBeVisible()
  expect(await sent()).toBe(1)

  // Who goes back to the shop while the payment is under way stays there, and hears that it is made.
  const chain = { networkId: 'celo-alfajores', milliseconds: 600_000 }
  await control(services, '/blockTime', chain)
  await shop.getByRole('button', { name: 'Groceries' }).click()
  await page.getByTestId('ConfirmButton').click()
  await expect.poll(sent).toBe(2)
  await page.getByRole('button', { name: /back/i }).last().click()
  await expect(page.getByTestId('ConfirmButton')).toHaveCount(0)
  await control(services, '/blockTime', { ...chain, milliseconds: 50 })
  await services.chains['celo-alfajores'].mine()
  await expect(shop.getByText('You have 80 CUSD')).toBeVisible()
  await expect(shop.getByText('Paid. Your code is')).toBeVisible()

  const elsewhere = `${services.urls.base.replace('localhost', '127.0.0.1')}/about/elsewhere`
  await shop.locator('body').evaluate((_, url) => location.assign(url), elsewhere)
  await expect(shop.getByRole('heading')).toHaveText('elsewhere')
  const known = await shop.locator('body').evaluate(() => ['walletApp' in window, window.name])
  expect(known).toEqual([false, '{}'])
})
