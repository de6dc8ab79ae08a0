import { givePin } from './pin'
import { expect, test } from './test'

test('ready wallets keep apart: each has its own money, settings and phrase', async ({
  wallet,
  openOtherWallet,
}) => {
  const other = await openOtherWallet({ funded: false, state: { i18n: { language: 'es-419' } } })
  await expect(other.page.getByTestId('Tab/Wallet')).toBeVisible()
  await expect(other.page.locator('html')).toHaveAttribute('lang', 'es-419')
  await wallet.page.getByTestId('Tab/Wallet').click()
  await expect(wallet.page.getByTestId('TotalTokenBalance')).toHaveText('$1,906.00')

  const backedUp = await openOtherWallet({ state: { account: { backupCompleted: true } } })
  const { page } = backedUp
  await page.getByTestId('WalletHome/SettingsGearButton').click()
  await page.getByTestId('SettingsMenu/Security').click()
  await page.getByTestId('RecoveryPhrase').click()
  await givePin(page)
  await expect(page.getByRole('listitem')).toContainText(backedUp.phrase.split(' '))
})
