import type { Page } from '@playwright/test'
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
