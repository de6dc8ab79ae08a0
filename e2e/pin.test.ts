import type { Page } from '@playwright/test'
import { PIN } from 'testing/wallet'
import { readPhraseAfterGuide } from './guide'
import { typePin } from './pin'
import { expectStored } from './storage'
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
  return readPhraseAfterGuide(page)
}

test('a changed PIN opens the same wallet after a restart, and the old one no longer does', async ({
  page,
  wallet,
}) => {
  await openSecuritySettings(page)
  // Leaving the PIN leads to no phrase.
  await page.getByTestId('RecoveryPhrase').click()
  await page.getByText('Enter PIN').waitFor()
  await page.goBack()
  await expect(page.getByTestId('RecoveryPhrase')).toBeVisible()
  await expect(page.getByTestId('SetUpAccountKey')).toBeHidden()

  expect(await readPhrase(page, PIN)).toBe(wallet.phrase)

  await page.reload()
  await openSecuritySettings(page)
  await page.getByText('Change PIN').click()
  await page.getByText('Enter PIN').waitFor()
  await page.setViewportSize({ width: 320, height: 568 })
  const key = page.getByRole('button', { name: '1', exact: true })
  const place = await key.boundingBox()
  await typePin(page, NEW_PIN)
  await expect(page.getByText('reinstall Zentavo and restore your wallet')).toBeVisible()
  expect(await key.boundingBox()).toEqual(place) // a finger is on its way to the next key
  await typePin(page, PIN)
  await page.getByText('Create a New PIN').waitFor()
  await typePin(page, NEW_PIN)
  await page.getByText('Enter your PIN again to confirm').waitFor()
  await typePin(page, NEW_PIN)
  await page.getByText('PIN changed').waitFor()
  await page.getByRole('switch').first().click() // the PIN is asked for when the app opens

  await expectStored(page, { app: { requirePinOnAppOpen: true } })
  await page.reload()
  await page.getByText('Enter PIN').waitFor()
  await page.keyboard.type(PIN)
  await expect(page.getByText('Incorrect PIN')).toBeVisible()
  await expect(page.getByText('reinstall Zentavo and restore your wallet')).toBeVisible()
  await page.keyboard.type(NEW_PIN)
  await openSecuritySettings(page)
  expect(await readPhrase(page, NEW_PIN)).toBe(wallet.phrase)
})
