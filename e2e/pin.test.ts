import type { Page } from '@playwright/test'
import { PIN } from 'testing/wallet'
import { createWallet } from './createWallet'
import { typePin } from './pin'
import { expect, test } from './test'

const NEW_PIN = '445566'

async function openSecuritySettings(page: Page) {
  await page.getByTestId('WalletHome/SettingsGearButton').click()
  await page.getByText('Security & Privacy').click()
}

async function readPhrase(page: Page, pin: string): Promise<string> {
  await page.getByText('Recovery Phrase', { exact: true }).first().click()
  await page.getByText('Enter PIN').waitFor()
  await typePin(page, pin)
  await page.getByTestId('SetUpAccountKey').click()
  const words = page.getByTestId('AccountKeyWordsContainer')
  await expect(async () => {
    await page.getByTestId('Education/progressButton').click({ timeout: 1000 })
    await expect(words).toContainText('12', { timeout: 1000 })
  }).toPass()
  return words.innerText()
}

test('a changed PIN opens the same wallet after a restart, and the old one no longer does', async ({
  page,
}) => {
  await createWallet(page)
  await openSecuritySettings(page)
  // Leaving the PIN leads to no phrase.
  await page.getByTestId('RecoveryPhrase').click()
  await page.getByText('Enter PIN').waitFor()
  await page.goBack()
  await expect(page.getByTestId('RecoveryPhrase')).toBeVisible()
  await expect(page.getByTestId('SetUpAccountKey')).toBeHidden()

  const phrase = await readPhrase(page, PIN)

  await page.reload()
  await openSecuritySettings(page)
  await page.getByText('Change PIN').click()
  await page.getByText('Enter PIN').waitFor()
  await typePin(page, PIN)
  await page.getByText('Create a New PIN').waitFor()
  await typePin(page, NEW_PIN)
  await page.getByText('Enter your PIN again to confirm').waitFor()
  await typePin(page, NEW_PIN)
  await page.getByText('PIN changed').waitFor()
  await page.getByRole('switch').first().click() // the PIN is asked for when the app opens

  await page.waitForTimeout(500) // the state is written in the background
  await page.reload()
  await page.getByText('Enter PIN').waitFor()
  await page.keyboard.type(PIN)
  await expect(page.getByText('Incorrect PIN')).toBeVisible()
  await page.keyboard.type(NEW_PIN)
  await openSecuritySettings(page)
  expect(await readPhrase(page, NEW_PIN)).toBe(phrase)
})
