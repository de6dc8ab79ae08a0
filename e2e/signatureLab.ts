import type { Page } from '@playwright/test'
import { expectStored } from './storage'

/** Opens the dapp of the directory in the wallet, and connects it. Gives its page. */
export async function connectSignatureLab(page: Page) {
  await expectStored(page, { dapps: { dappsWebViewEnabled: true } })
  await page.getByTestId('Tab/Discover').click()
  await page.getByText('Signature Lab').click()
  const dapp = page.frameLocator('iframe')
  await dapp.getByRole('button', { name: 'Connect a wallet' }).click()
  await page.getByRole('button', { name: 'Connect wallet' }).click()
  await page.getByText('Connection to Signature Lab was successful!').waitFor()
  return dapp
}
