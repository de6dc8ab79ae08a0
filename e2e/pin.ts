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

/** Waits until the app asks for the PIN, and leaves without giving it. */
export async function refusePin(page: Page) {
  await page.getByTestId('PincodeDisplay').waitFor()
  await page
    .getByRole('button', { name: /back|cancel/i })
    .last()
    .click()
  await expect(page.getByTestId('PincodeDisplay')).toHaveCount(0)
}

/** For half a second after the PIN was refused, whoever asks for it gets that same refusal. */
export async function pressUntilPinIsAsked(button: Locator) {
  const pad = button.page().getByTestId('PincodeDisplay').filter({ visible: true })
  await expect(async () => {
    if (!(await pad.isVisible())) await button.click({ timeout: 1000 })
    await pad.waitFor({ timeout: 1000 })
  }).toPass()
}
