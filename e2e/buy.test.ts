import { expect, test } from './test'

test('cUSD is bought by card, and arrives under the name of its provider', async ({
  page,
  openWallet,
}) => {
  await page.clock.install()
  await openWallet()
  await page.getByRole('button', { name: 'Buy', exact: true }).click()
  await page.getByTestId('TokenBottomSheet').getByText('Celo Dollar').click()
  await page.getByTestId('FiatExchangeInput').fill('50')
  await page.getByTestId('FiatExchangeNextButton').click()

  await expect(page.getByTestId('Card/amount-0')).toHaveText('Receive 48.00 cUSD')
  await page.getByTestId('Card/provider-0').click()
  await page.getByRole('button', { name: 'Continue to Simplex' }).click()
  const checkout = page.frameLocator('iframe')
  await checkout.getByRole('button', { name: 'Pay' }).click()
  await checkout.getByRole('link', { name: 'Back to the wallet' }).click()
  await expect(page.getByText('Simplex is processing your order')).toBeVisible()
  await page.getByTestId('SuccessContinue').click()

  await page.clock.fastForward(10_000) // to the feed's next poll
  const purchase = page.getByTestId('TransferFeedItem').filter({ hasText: 'Simplex' })
  await expect(purchase).toContainText('48.00')
})
