import { expect, type Locator, type Page } from '@playwright/test'
import { PIN } from 'testing/wallet'

/** Taps the digits on the pad that shows. */
export async function typePin(page: Page, pin = PIN) {
  for (const digit of pin) {
    await page.getByRole('button', { name: digit, exact: true }).click()
  }
}

/** Waits until the app asks for the PIN, and gives it. The screen before may have a keypad of its own. */
export async function givePin(page: Page, pin = PIN) {
  await page.getByTestId('PincodeDisplay').filter({ visible: true }).waitFor()
  await typePin(page, pin)
}

/** For half a second after the PIN was refused, whoever asks for it gets that same refusal. */
export async function pressUntilPinIsAsked(button: Locator) {
  const pad = button.page().getByTestId('PincodeDisplay').filter({ visible: true })
  await expect(async () => {
    if (!(await pad.isVisible())) await button.click({ timeout: 1000 })
    await pad.waitFor({ timeout: 1000 })
  }).toPass()
}
