import { expect, type Page } from '@playwright/test'
import { givePin } from './pin'
import { slowDown } from './slowDown'

// The steps of a payment.

export const shown = (page: Page, testId: string) =>
  page.getByTestId(testId).filter({ visible: true })

/** New balances switch a button off while the fee is worked out again, at times under the very click. */
export const pressUntil = (page: Page, button: string, next: string) =>
  expect(async () => {
    if (!(await shown(page, next).isVisible())) await shown(page, button).click({ timeout: 2000 })
    await expect(shown(page, next)).toBeVisible({ timeout: 2000 })
  }).toPass()

export async function openTokens(page: Page) {
  await page.getByTestId('Tab/Wallet').click()
  await page.getByTestId('TokenBalanceItem').filter({ hasText: 'Celo Dollar' }).waitFor()
}

export async function search(page: Page, text: string) {
  await openTokens(page)
  await page.getByTestId('TokenBalanceItem').filter({ hasText: 'Celo Dollar' }).click()
  await page.getByTestId('TokenDetails/Action/Send').click()
  await page.getByTestId('SendSelectRecipientSearchInput').fill(text)
  await page.getByTestId('RecipientItem').click()
}

export async function review(page: Page, amount: string) {
  await page.getByTestId('SendEnterAmount/TokenAmountInput').fill(amount)
  await pressUntil(page, 'SendEnterAmount/ReviewButton', 'ConfirmButton')
}

export async function confirm(page: Page) {
  await pressUntil(page, 'ConfirmButton', 'PincodeDisplay')
  await givePin(page)
  await expect(page.getByTestId('Tab/Wallet')).toBeVisible()
}

/** Presses a button for as long as it can be pressed, as on a slow phone that seems not to answer. */
export async function keepPressing(page: Page, testId: string) {
  await slowDown(page)
  await page.evaluate((id) => {
    setInterval(() => {
      for (const button of document.querySelectorAll<HTMLElement>(`[data-testid="${id}"]`)) {
        if (button.ariaDisabled !== 'true') button.click()
      }
    }, 20)
  }, testId)
}
